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

}

// A curve through keys that knows its length in metres. It runs from the second key (lerp 0) to the last but one
// (lerp 1): the outer two only shape its ends. Needs four keys.
class Spline {
public:
	void Resize(int keyCount);

	// Keys are set in rising order: the last one completes the curve.
	void SetKey(int index, Vec3 val);
	void SetKeyArray(std::span<const Vec3> newPoints);
	std::span<const Vec3> KeyPoints() const { return keyPoints; }

	float TotalLength() const { return totalLength; }

	Vec3 Evaluate(float s) const;
	Vec3 Tangent(float s) const;     // of length 1
	float derivative(float s) const; // metres for each segment walked

	// The step in lerp that walks `speed` metres from `lerp01` on.
	float LerpDelta4Speed(float speed, float lerp01) const;

	// These move the curve as it is.
	void OrientKeys_PosRot(Vec3 pos, Quat rot); // moves, then turns
	void OrientKeys_RotPos(Vec3 pos, Quat rot); // turns, then moves
	void OrientKeys_Pos(Vec3 pos);

private:
	struct Place {
		int segment;
		float t;
	};
	Place calcLerp(float s) const;
	void calcSegmentLengths();

	std::vector<Vec3> keyPoints;
	std::vector<float> segmentLengths;
	float totalLength = 0;
};
