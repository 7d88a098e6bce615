// A 2 x 2 checker texture for ordered dithering.
#pragma once

#include "engine/render/Texture.h"

namespace Colors {

const Ref<Texture>& GetChecker2x2DitheringTexture();
constexpr Vec2 DitheringScaleForSize(float width, float height, float texturePixels) {
	return {width / texturePixels, height / texturePixels};
}

} // namespace Colors
