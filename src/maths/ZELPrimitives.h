#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

// Where the tiles of walls stand on their grids: grid.x is the column, grid.y the row.
namespace ZELPrimitives::Helpers {

// Every second column holds triangles that stand on their tip, raised by their height less the bevel below.
Vec2 CalcTriangleGridPos(Vec3 triangleRealExtrudedSize, float bottomBevelSize, Int2 grid);

Vec2 CalcHexagonSizeFlatTop(float radius);

// x and y as in the box of the mesh; z is what its pitch adds to the width: twice the x of the outline's sixth corner,
// pushed out by `distance`. Without six corners it is 0.
Vec3 CalcHexagonSize(std::span<const std::vector<Vec2>> strips, float distance, Vec3 meshOOBB);
Vec2 CalcHexagonPos(Vec3 hexagonSize, Int2 grid);

}
