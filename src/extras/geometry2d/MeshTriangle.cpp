#include "extras/geometry2d/MeshTriangle.h"

#include <algorithm>

using namespace PointsAndLines;

float MeshTriangle::RadiusSqr() const {
	const Vec2 center = Center();
	return std::max(
		{SquaredLength(Corner(0) - center), SquaredLength(Corner(1) - center), SquaredLength(Corner(2) - center)});
}

Vec2 MeshTriangle::UV4Coord(Vec2 point) const {
	Vec2 st;
	get2DPointOnTriangle(point, st);
	return uv[0] * (1 - st.x - st.y) + uv[1] * st.x + uv[2] * st.y;
}

Color32 MeshTriangle::Color4Coord(Vec2 point) const {
	Vec2 st;
	get2DPointOnTriangle(point, st);
	return ToColor32(ToColor(colors[0]) * (1 - st.x - st.y) + ToColor(colors[1]) * st.x + ToColor(colors[2]) * st.y);
}

bool MeshTriangle::IsPointsFullyOutsideOfAnyEdge_FAST(Vec2 a, Vec2 b) const {
	for (int k = 0; k < 3; k++) {
		const Vec2 from = Corner(k), side = Corner((k + 1) % 3) - from;
		if (Cross(side, a - from) > 0 && Cross(side, b - from) > 0) return true;
	}
	return false;
}

bool MeshTriangle::IsAnyEdgeIntersecting_HACK(const Triangle2D& other) const {
	Vec2 at;
	for (int i = 0; i < 9; i++)
		if (FindPoint4LineSegmentsIntersection_HACK(Corner(i / 3), Corner((i / 3 + 1) % 3), other.Corner(i % 3),
													other.Corner((i + 1) % 3), at) == LineSegmentResult::SingleResult)
			return true;
	return false;
}

bool MeshTriangle::GetLineIntersections(Vec2 from, Vec2 to, int i0, int i1, std::vector<IntersectionInfo>& list) const {
	for (int k = 0; k < 3; k++) {
		Vec2 at;
		switch (FindPoint4LineSegmentsIntersection_HACK(Corner(k), Corner((k + 1) % 3), from, to, at)) {
		case LineSegmentResult::SingleResult: list.push_back({at, i0, i1, k}); break;
		case LineSegmentResult::DoesNotCross: break;
		case LineSegmentResult::PerfectOverlap: list.clear(); return false;
		}
	}
	return true;
}

void MeshTriangle::BevelExtrude(float amount) {
	std::array<Vec2, 3> moved;
	for (int k = 0; k < 3; k++) {
		const Vec2 before = Corner((k + 2) % 3);
		const Vec2 at = Corner(k);
		const Vec2 after = Corner((k + 1) % 3);
		const Vec2 in = Right(Normalized(at - before)) * amount;
		const Vec2 out = Right(Normalized(after - at)) * amount;
		if (!FindInfiniteLineIntersectionPoint(before + in, at + in, at + out, after + out, moved[k])) return;
	}
	static_cast<Triangle2D&>(*this) = Triangle2D(moved[0], moved[1], moved[2]);
}

void MeshTriangle::TryEdgeNeighbourConnection_FAST(MeshTriangle& other) {
	for (int k = 0; k < 3; k++)
		for (int t = 0; t < 3; t++)
			if (index[k] == other.index[(t + 1) % 3] && index[(k + 1) % 3] == other.index[t]) {
				neighbors[k] = &other;
				other.neighbors[t] = this;
				return;
			}
}
