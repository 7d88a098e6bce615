#pragma once

#include "engine/base/Math.h"

// Where a brightness of 0..1 lies in the light textures: they are drawn through from black to full.
constexpr Vec2 LightingUV(float brightness) {
	constexpr float LAST_ROW = 1 - 1 / 64.0f;
	return {1, brightness * LAST_ROW};
}
