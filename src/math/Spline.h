#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

// The uniform Catmull-Rom curve from p1 (t = 0) to p2 (t = 1), and its derivative.
namespace Catmul {

constexpr Vec3 Cmr(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3) {
	return 0.5f * (2 * p1 + (p2 - p0) * t + (2 * p0 - 5 * p1 + 4 * p2 - p3) * (t * t) +
				   (3 * p1 - p0 - 3 * p2 + p3) * (t * t * t));
}

constexpr Vec3 Der(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3) {
	return 0.5f * ((p2 - p0) + 2 * t * (2 * p0 - 5 * p1 + 4 * p2 - p3) + 3 * (t * t) * (3 * p1 - p0 - 3 * p2 + p3));
}

} // namespace Catmul

// A Catmull-Rom spline that knows its arc length. It runs from the second key (lerp 0) to the second last (lerp 1); the
// outer two only shape its ends. Needs at least four keys.
class Spline {
public:
	void Resize(int keyCount);

	// Set keys in ascending order: setting the last one computes the lengths.
	void SetKey(int index, Vec3 val);
	void SetKeyArray(std::span<const Vec3> newPoints);
	std::span<const Vec3> KeyPoints() const { return keyPoints; }

	float TotalLength() const { return totalLength; }

	Vec3 Evaluate(float s) const;
	Vec3 Tangent(float s) const;     // unit length
	float derivative(float s) const; // meters per unit of the segment's parameter

	// The lerp delta that advances `speed` meters from `lerp01`. Exact for evenly spaced keys only.
	float LerpDelta4Speed(float speed, float lerp01) const;

	// Rigid transforms of the whole curve.
	void OrientKeys_PosRot(Vec3 pos, Quat rot); // translates, then rotates
	void OrientKeys_RotPos(Vec3 pos, Quat rot); // rotates, then translates
	void OrientKeys_Pos(Vec3 pos);

private:
	struct SegmentParam {
		int segment;
		float t;
	};
	SegmentParam calcLerp(float s) const;
	void calcSegmentLengths();

	std::vector<Vec3> keyPoints;
	std::vector<float> segmentLengths;
	float totalLength = 0;
};
