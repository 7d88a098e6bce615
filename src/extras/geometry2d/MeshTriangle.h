#pragma once

#include <array>
#include <vector>

#include "geometry2d/EdgeStripInfo.h"
#include "geometry2d/Triangle2D.h"

// A triangle of a flat mesh that knows its vertices and its neighbours, and what can be asked of outlines corner by
// corner. Nothing in the game asks for them yet.

// Where a side of an outline meets a triangle.
struct IntersectionInfo {
	Vec2 coord;
	int i0 = 0, i1 = 0; // the ends of the outline's side
	int touchingTriangleEdgeIndex = 0;
};

// Side k runs from corner k to the next one.
class MeshTriangle : public Triangle2D {
public:
	using Triangle2D::Triangle2D;

	std::array<int, 3> index{};
	std::array<Vec2, 3> uv{};
	std::array<Color32, 3> colors{};
	std::array<MeshTriangle*, 3> neighbors{}; // across each side

	Vec2 Center() const { return (Corner(0) + Corner(1) + Corner(2)) / 3; }
	float RadiusSqr() const; // of the circle round the centre that holds all corners

	Vec2 UV4Coord(Vec2 point) const;
	Color32 Color4Coord(Vec2 point) const;

	// True only when the segment can't meet a clockwise triangle.
	bool IsPointsFullyOutsideOfAnyEdge_FAST(Vec2 a, Vec2 b) const;
	bool IsAnyEdgeIntersecting_HACK(const Triangle2D& other) const;
	// Adds the crossings in the order of the triangle's sides. False, with an empty list, when the segment runs along a
	// side.
	bool GetLineIntersections(Vec2 from, Vec2 to, int i0, int i1, std::vector<IntersectionInfo>& list) const;

	void BevelExtrude(float amount); // moves all sides of a clockwise triangle inwards
	// Neighbours run along their common side in opposite directions.
	void TryEdgeNeighbourConnection_FAST(MeshTriangle& other);
};

namespace EdgeLoopToolsExtensions {
inline Vec2 GetIncomingVector(const EdgeStripInfo& loop, int i) { return loop.GetAt(i) - loop.GetAt(i - 1); }
inline Vec2 GetOutgoingVector(const EdgeStripInfo& loop, int i) { return loop.GetAt(i + 1) - loop.GetAt(i); }
float GetCornerAngle(const EdgeStripInfo& loop, int i); // radians, 0 when the way goes straight on

// Keeps a list in order of its boxes' areas; of equals the newest comes last.
void sortedAdditionalHit(EdgeStripInfo additional, std::vector<EdgeStripInfo>& sorted);
}
