#pragma once

#include "math/Spline.h"

#include <span>
#include <vector>

// Queries on the tunnel's Spline.
namespace SplineHelpers {

inline Vec3 FirstPoint(const ::Spline& spline) { return spline.KeyPoints()[1]; }
inline Vec3 LastPoint(const ::Spline& spline) { return spline.KeyPoints().back(); }
inline float debugCurvature(const ::Spline& spline, float speed, float lerp01) {
	return speed / spline.LerpDelta4Speed(1, lerp01);
}
inline float Derivative(const ::Spline& spline, float lerp01) { return debugCurvature(spline, 1, lerp01); }

} // namespace SplineHelpers

// A self-contained Catmull-Rom spline with pre-sampled points. The tunnel uses ::Spline instead.
namespace SimpleCMRom {

struct SplinePoint {
	Vec3 pos, left, right;
	float location = 0; // of a pre-sampled point: its index divided by their number
	float height = 0;
};

class Spline {
public:
	explicit Spline(std::vector<Vec3> controlPoints = {}) { UpdateAllPoints(std::move(controlPoints)); }

	void UpdateAllPoints(std::vector<Vec3> newPoints);
	std::span<const SplinePoint> GetPoints() const { return s_points; } // five per segment, plus the end
	SplinePoint GetPoint(float s) const;
	Vec3 GetForward(float s, float smoothness) const;
	std::vector<Vec3> SamplePoints(int segments) const;

private:
	std::vector<Vec3> a_controlPoints;
	std::vector<SplinePoint> s_points;
};

std::vector<SplinePoint> ReSampleCurve(std::span<const SplinePoint> source, int count);

Quat Squad(float fT, Quat rkA, Quat rkP, Quat rkQ, Quat rkB); // from P to Q, with control points A and B

// Finds the parameter of the closest point from three initial guesses. False if it doesn't converge.
bool getClosestPointOnSpline(const Spline& spline, Vec3 testPoint, float s1, float s2, float s3, int maxIterations,
							 float& outPoint);

} // namespace SimpleCMRom
