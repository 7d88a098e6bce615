#pragma once

#include "engine/base/Math.h"

// UVs for the lookup textures: u is the brightness, v the position across the glow's profile.
namespace VisualHelpers {
constexpr Vec2 CalcLightingUV(float meshValue) { return {1, meshValue}; }
constexpr Vec2 CalcLightingUV(float brightness, float meshValue) { return {brightness, meshValue}; }
constexpr Vec2 CalcLightingUV_HalfTexelFix(float meshValue) { return {1, meshValue * 63 / 64}; } // of 64 rows
constexpr bool IsLightingUVBlack(Vec2 uv) { return uv.y <= 0; }
} // namespace VisualHelpers
