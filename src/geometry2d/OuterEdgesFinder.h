// The borders of flat or curved patches of triangles.
#pragma once

#include <span>
#include <vector>

#include "geometry2d/EdgeStripInfo.h"

// The sides that no other triangle shares, chained into loops of vertex numbers that run as the triangles do. Sides
// match by number, and only when they run in opposite directions.
std::vector<std::vector<int>> OuterEdgeLoops(std::span<const int> triangles);

namespace EdgeMeshTools {
// The outlines of a flat mesh, seen along z. With clockwise triangles the borders of its holes are counter-clockwise.
std::vector<EdgeStripInfo> NewFromMesh(std::span<const Vec3> verts, std::span<const int> triangles);
}
