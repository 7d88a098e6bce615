// Finds the boundary loops of a triangle mesh.
#pragma once

#include <span>
#include <vector>

#include "geometry2d/EdgeStripInfo.h"

// Chains the edges that no other triangle shares into loops of vertex indices, wound like the triangles. Two edges are
// shared if they have the same indices in opposite order.
std::vector<std::vector<int>> OuterEdgeLoops(std::span<const int> triangles);

namespace EdgeMeshTools {
// The outlines of a flat mesh, projected along z. With clockwise triangles, holes come out counter-clockwise.
std::vector<EdgeStripInfo> NewFromMesh(std::span<const Vec3> verts, std::span<const int> triangles);
} // namespace EdgeMeshTools
