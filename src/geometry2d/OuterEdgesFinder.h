// Finds the boundary loops of a triangle mesh.
#pragma once

#include <span>
#include <vector>

// Chains the edges that no other triangle shares into loops of vertex indices, wound like the triangles. Two edges are
// shared if they have the same indices in opposite order.
std::vector<std::vector<int>> OuterEdgeLoops(std::span<const int> triangles);
