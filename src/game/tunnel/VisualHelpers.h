#pragma once

#include "engine/base/Math.h"

#include <vector>

namespace VisualHelpers {
// --- Lists of rim segments, as pairs of points

// Appends the other half. Mirrored segments run around the path in the same sense as those that they mirror.
void MirrorLeftRight(std::vector<Vec2>& rims);
void MirrorTopBottom(std::vector<Vec2>& rims);
void ScaleRims2WorldDimension(std::vector<Vec2>& rims);    // from the square -1..1 to the tunnel that is being built
void ScaleSegments(std::vector<Vec2>& rims, float factor); // each about its middle

// --- Where a corner of a mesh reads the generated light textures: its brightness, and its place across the profile

constexpr Vec2 CalcLightingUV(float meshValue) { return {1, meshValue}; }
constexpr Vec2 CalcLightingUV(float brightness, float meshValue) { return {brightness, meshValue}; }
constexpr Vec2 CalcLightingUV_HalfTexelFix(float meshValue) { return {1, meshValue * 63 / 64}; } // of 64 rows
constexpr bool IsLightingUVBlack(Vec2 uv) { return uv.y <= 0; }
}
