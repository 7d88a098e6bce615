/*
 * Turns distances into falloffs and directions into perpendicular vectors, mostly by cross
 * products.
 */
#include "math/ZELVectors.h"

#include "math/ExtensionsIntFloatDouble.h"

namespace ZELVectors {

float DistancePowerFalloff(Vec3 center, Vec3 point, float maxPower, float zeroDistance) {
	// A zero range gives no power even at the center, and would divide by zero below.
	if (zeroDistance == 0) return 0;
	const float distance = Distance(center, point);
	return Lerp(maxPower, 0, ExtensionsIntFloatDouble::GammaRanged(distance, 0, zeroDistance, 0.8f) / zeroDistance);
}

void Forward2RightAndUp3(Vec3 forward, Vec3& up, Vec3& right) {
	const Vec3 u1{forward.x, forward.z, -forward.y};
	const Vec3 u2{forward.y, forward.z, forward.x};
	// Crosses with the helper less aligned to `forward`: for (1, 0, 0), u1 is parallel, so u2
	// serves.
	if (std::abs(Dot(forward, u1)) < std::abs(Dot(forward, u2))) {
		right = Normalized(Cross(forward, u1));
		up = Normalized(Cross(forward, right));
	} else {
		up = Normalized(Cross(forward, u2));
		right = Normalized(Cross(forward, up));
	}
}

Vec3 PerpendicularVector(Vec3 v) {
	Vec3 up, right;
	Forward2RightAndUp3(v, up, right);
	return right;
}

Vec3 CreateNormal(Vec3 p0, Vec3 p1, Vec3 forward) { return Normalized(Cross(p1 - p0, forward)); }

} // namespace ZELVectors
