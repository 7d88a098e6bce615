#pragma once

#include "engine/render/Texture.h"

// Hides the steps between dark colours: thresholds that repeat every 8 pixels are compared with what is drawn.
namespace Colors {

const Ref<Texture>& Get8x8DitheringTexture();
Vec2 DitheringScaleForCurrentRenderingSize(); // how often the texture repeats over the screen

}
