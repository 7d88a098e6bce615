#pragma once

#include "engine/base/Math.h"

// Where a corner of a mesh reads the generated light textures: its brightness, and its place across the lit profile.
namespace VisualHelpers {
constexpr Vec2 CalcLightingUV(float meshValue) { return {1, meshValue}; }
constexpr Vec2 CalcLightingUV(float brightness, float meshValue) { return {brightness, meshValue}; }
constexpr Vec2 CalcLightingUV_HalfTexelFix(float meshValue) { return {1, meshValue * 63 / 64}; } // of 64 rows
constexpr bool IsLightingUVBlack(Vec2 uv) { return uv.y <= 0; }
}
