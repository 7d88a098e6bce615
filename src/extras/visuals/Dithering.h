#pragma once

#include "engine/render/Texture.h"

// An 8 x 8 ordered-dither texture against banding in dark gradients.
namespace Colors {

const Ref<Texture>& Get8x8DitheringTexture();
Vec2 DitheringScaleForCurrentRenderingSize(); // how often the texture tiles across the screen

} // namespace Colors
