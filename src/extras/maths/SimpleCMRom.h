#pragma once

#include "maths/Spline.h"

#include <span>
#include <vector>

// Of the tunnel's own curves.
namespace SplineHelpers {

inline Vec3 FirstPoint(const ::Spline& spline) { return spline.KeyPoints()[1]; }
inline Vec3 LastPoint(const ::Spline& spline) { return spline.KeyPoints().back(); }
inline float debugCurvature(const ::Spline& spline, float speed, float lerp01) {
	return speed / spline.LerpDelta4Speed(1, lerp01);
}
inline float Derivative(const ::Spline& spline, float lerp01) { return debugCurvature(spline, 1, lerp01); }

}

// A curve through control points, sampled beforehand. Nothing in the game calls it yet; the tunnel runs on Spline.
namespace SimpleCMRom {

class Spline {
public:
	explicit Spline(std::vector<Vec3> controlPoints = {}) { UpdateAllPoints(std::move(controlPoints)); }

	void UpdateAllPoints(std::vector<Vec3> newPoints);
	std::span<const Vec3> GetPoints() const { return s_points; } // five for each segment, and the end
	Vec3 GetPoint(float s) const;
	Vec3 GetForward(float s, float smoothness) const;
	std::vector<Vec3> SamplePoints(int segments) const;

private:
	std::vector<Vec3> a_controlPoints, s_points;
};

std::vector<Vec3> ReSampleCurve(std::span<const Vec3> source, int count);

Quat Squad(float fT, Quat rkA, Quat rkP, Quat rkQ, Quat rkB); // from P to Q, bent by A and B

// The place on the curve that lies closest to a point, sought from three guesses; false when it isn't found in time.
bool getClosestPointOnSpline(const Spline& spline, Vec3 testPoint, float s1, float s2, float s3, int maxIterations,
							 float& outPoint);

}
