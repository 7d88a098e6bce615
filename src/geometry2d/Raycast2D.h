#pragma once

#include <vector>

#include "geometry2d/Triangle2D.h"

// A mesh's 2D silhouette, for hits that its box can't decide: holes in doors, the corners of hexagons.
class Raycast2D {
public:
	void AddTriangle(Vec2 p0, Vec2 p1, Vec2 p2) { triangles_.emplace_back(p0, p1, p2); }
	void Add(const Raycast2D& other);
	void RealignVerts(Vec2 offset, Quat rot, float scale);

	bool IsHit(Vec2 point) const; // edges count as inside

	// Marches along the segment, in steps of at most `smallestStep` and 0.2, until it leaves the depth range. Samples
	// before the range are tested too, since callers start at the hit on the mesh's box.
	bool IsLineHit(Vec3 localStart, Vec3 localEnd, Vec2 zMinMax, float smallestStep, Vec3& outHitLocal3D) const;

private:
	std::vector<Triangle2D> triangles_;
};
