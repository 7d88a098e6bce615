#pragma once

#include "geometry2d/Triangle2D.h"

#include <array>
#include <vector>

// Where an edge of an outline crosses a triangle.
struct IntersectionInfo {
	Vec2 coord;
	int i0 = 0, i1 = 0; // the vertex indices of the outline's edge
	int touchingTriangleEdgeIndex = 0;
};

// A triangle of a flat mesh, with its vertex data and neighbors. Edge k runs from vertex k to the next.
class MeshTriangle : public Triangle2D {
public:
	using Triangle2D::Triangle2D;

	std::array<int, 3> index{};
	std::array<Vec2, 3> uv{};
	std::array<Color32, 3> colors{};
	std::array<MeshTriangle*, 3> neighbors{}; // across each edge

	Vec2 Center() const { return (Corner(0) + Corner(1) + Corner(2)) / 3; }
	float RadiusSqr() const; // of the bounding circle around the center

	Vec2 UV4Coord(Vec2 point) const;
	Color32 Color4Coord(Vec2 point) const;

	// True only if the segment can't intersect a clockwise triangle.
	bool IsPointsFullyOutsideOfAnyEdge_FAST(Vec2 a, Vec2 b) const;
	bool IsAnyEdgeIntersecting_HACK(const Triangle2D& other) const;
	// Appends the intersections in edge order. Clears the list and returns false if the segment lies along an edge.
	bool GetLineIntersections(Vec2 from, Vec2 to, int i0, int i1, std::vector<IntersectionInfo>& list) const;

	void BevelExtrude(float amount); // moves all edges of a clockwise triangle inwards
	// Links two triangles that traverse a shared edge in opposite directions.
	void TryEdgeNeighbourConnection_FAST(MeshTriangle& other);
};
