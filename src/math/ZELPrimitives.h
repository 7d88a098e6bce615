#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

// Positions of wall tiles on their grids: grid.x is the column, grid.y the row.
namespace ZELPrimitives::Helpers {

// Odd columns hold upside-down triangles, raised by their height minus the bottom bevel.
Vec2 CalcTriangleGridPos(Vec3 triangleRealExtrudedSize, float bottomBevelSize, Int2 grid);

Vec2 CalcHexagonSizeFlatTop(float radius);

// x and y are the size of the mesh's box. z is what the column pitch adds to the width: twice the x of the outline's
// sixth vertex, offset outwards by `distance`, or 0 with fewer than six vertices.
Vec3 CalcHexagonSize(std::span<const std::vector<Vec2>> strips, float distance, Vec3 meshOOBB);
Vec2 CalcHexagonPos(Vec3 hexagonSize, Int2 grid);

} // namespace ZELPrimitives::Helpers
