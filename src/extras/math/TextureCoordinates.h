// UV generation for meshes and pixel rectangles.
#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

namespace ZELSpace {

// Box mapping: projects each vertex along the dominant axis of its normal.
std::vector<Vec2> CalculateCubicUV(std::span<const Vec3> vertices, std::span<const Vec3> normals);

} // namespace ZELSpace

namespace Stuff {

// The UVs of a pixel rectangle (left, top, right, bottom), with y counted from the top.
Vec4 tformPixels2Texels(int textureWidth, int textureHeight, Vec4 pixels);
constexpr bool isOverUnitPlane(Vec2 p) { return p.x >= 0 && p.x < 1 && p.y >= 0 && p.y < 1; }

} // namespace Stuff
