#pragma once

#include <span>

#include "mesh/FastMeshData.h"

namespace Bake_LaserEdgeMesh {
// Builds the glowing lines along a mesh's edges. Each edge becomes a zero-width quad, longer than the edge by a cap at
// each end, which the edge shader widens. The first UV's y is the distance from the edge's middle in cap lengths. The
// second UV holds the edge's direction in xyz and the side in w.
FastMeshData InitFromEdges(std::span<const Vec3> segments, float lineExtraLength); // two points per edge
} // namespace Bake_LaserEdgeMesh
