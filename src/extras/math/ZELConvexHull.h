// Convex hulls of 2D points, y up.
#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

namespace ZELConvexHull {
// The hull runs counter-clockwise from the leftmost point, without collinear points. Sorts `points` by x, then y.
std::vector<Vec2> ComputeAndSortHull(std::span<Vec2> points);
void computePolygon(std::vector<Vec2>& hull, std::span<Vec2> points); // the same, reusing the caller's list

// The edges of a closed outline that have no vertex on their right, as index pairs.
std::vector<Int2> GetConvexEdgeList(std::span<const Vec2> outline);
} // namespace ZELConvexHull
