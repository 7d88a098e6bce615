#pragma once

#include "geometry2d/EdgeStripInfo.h"

#include <span>
#include <vector>

namespace EdgeMeshTools {
// The outlines of a flat mesh, projected along z. With clockwise triangles, holes come out counter-clockwise.
std::vector<EdgeStripInfo> NewFromMesh(std::span<const Vec3> verts, std::span<const int> triangles);
} // namespace EdgeMeshTools
