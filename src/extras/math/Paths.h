// Rounds a closed 2D polyline into a path of arcs and straights that can be sampled by distance.
#pragma once

#include "engine/base/Math.h"

#include <memory>
#include <span>
#include <vector>

namespace Paths {
struct Segment {
	virtual ~Segment() = default;
	// The position at a fraction of the segment (clamped to 0..1), and the path's right-hand direction there.
	virtual Vec2 GetLerpPos(float lerp, Vec2& rightVector) const;

	Vec2 incomingPoint, outgoingPoint;
	float length = 0;
	float lengthStart = 0, lengthEnd = 0; // distances from the start of the path
};

struct Straight : Segment {
	Straight(Vec2 from, Vec2 to);
	Vec2 GetLerpPos(float lerp, Vec2& rightVector) const override;

	Vec2 vec, right; // unit vectors
};

// The arc that replaces a vertex. Where the polyline goes straight on or folds back, it is the vertex itself: length 0.
struct Corner : Segment {
	// The arc touches both edges at `fraction` of the shorter one's length from the vertex.
	Corner(Vec2 previous, Vec2 vertex, Vec2 next, float fraction);
	Vec2 GetLerpPos(float lerp, Vec2& rightVector) const override;

	Vec2 incomingNormal, outgoingNormal; // the unit directions of the two edges
	float curveRadius = 0;
	Vec2 cornerPoint;
	float curveAngle = 0; // degrees, positive to the left
	Vec2 circleCenterPoint;
	float circleLength = 0; // the full circumference
};

// One corner per vertex, each with a random fraction from the given range.
std::vector<Corner> CreatePathCorneringParameters(std::span<const Vec2> points, float cornerMinRandom,
												  float cornerMaxRandom);

struct Path {
	// Joins `tempCorners2` with straights, starting with the one that leads into the first corner. Fewer than three
	// corners leave the path empty.
	void BuildPathLayout();
	// The segment at a distance, and the fraction within it. Outside the path: the end of the last segment, or null if
	// there is none.
	const Segment* FindStartSegment(float lerpInTotalLength, float& segLerp) const;

	float pathTotalLength = 0;
	std::vector<std::unique_ptr<Segment>> fullPath;
	std::vector<Corner> tempCorners2;
};
} // namespace Paths
