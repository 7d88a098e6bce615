// Widens a polyline into quads in screen space, with mitered joints. Points are (pixel x, pixel y, depth). The width is
// divided by the depth, so the line has one constant width in the world.
#pragma once

#include "engine/base/Math.h"

#include <array>
#include <span>
#include <vector>

namespace LineGenerator3D {
struct SegmentInfo {
	Vec3 start, end;
	Vec2 dir;                   // unit length
	float segmentSqrLength = 0; // in pixels
	Vec2 right;
	Vec2 miterIn, miterOut;                         // pixel offsets of the right edge at the start and at the end
	bool inConnected = false, outConnected = false; // whether that end shares its vertices with the neighbor

	// The right edge's point first, then the left one's.
	std::array<Vec3, 2> GetCornerStartPoints() const;
	std::array<Vec3, 2> GetCornerEndPoints() const;
	std::array<Vec3, 4> GetCornerPoints() const; // start, then end
};

struct Line3D {
	std::vector<SegmentInfo> segments;

	void AllocateSpace4Points(int pointCount);
	// `width` is the half width in pixels at depth 1. Turns of 120 degrees or more are left open.
	void SetNewPoints(std::span<const Vec3> screenSpacePoints, float width);
};

Line3D NewLine(int pointCount);
Line3D NewBuildLine(std::span<const Vec3> screenSpacePoints, float width);
} // namespace LineGenerator3D
