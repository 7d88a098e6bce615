#include "extras/math/ZELConvexHull.h"

#include "math/collision/PointsAndLines.h"

#include <algorithm>

// Positive if the point lies left of the hull's last edge.
static float ccw(const std::vector<Vec2>& hull, Vec2 point) {
	const Vec2 from = hull[hull.size() - 2];
	return Cross(hull.back() - from, point - from);
}

namespace ZELConvexHull {
std::vector<Vec2> ComputeAndSortHull(std::span<Vec2> points) {
	std::vector<Vec2> hull;
	computePolygon(hull, points);
	return hull;
}

// The monotone chain algorithm: the lower chain from left to right, then the upper one back.
void computePolygon(std::vector<Vec2>& hull, std::span<Vec2> points) {
	hull.clear();
	if (points.empty()) return;
	std::ranges::sort(points, {}, [](Vec2 point) { return std::pair(point.x, point.y); });
	hull.push_back(points.front());
	if (Same(points.front(), points.back())) return;

	const auto extendChain = [&](auto next, auto end) {
		const size_t fixed = hull.size();
		for (; next != end; ++next) {
			while (hull.size() > fixed && ccw(hull, *next) <= 0) hull.pop_back();
			hull.push_back(*next);
		}
	};
	extendChain(points.begin() + 1, points.end());
	extendChain(points.rbegin() + 1, points.rend());
	hull.pop_back(); // repeats the first point
}

std::vector<Int2> GetConvexEdgeList(std::span<const Vec2> outline) {
	std::vector<Int2> edges;
	for (size_t i = 0; i < outline.size(); i++) {
		const size_t next = (i + 1) % outline.size();
		const auto isOnTheRight = [&](Vec2 point) { return Cross(outline[next] - outline[i], point - outline[i]) < 0; };
		if (std::ranges::none_of(outline, isOnTheRight)) edges.push_back({int(i), int(next)});
	}
	return edges;
}
} // namespace ZELConvexHull
