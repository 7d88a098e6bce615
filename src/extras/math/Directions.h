// Headings, bases and projections onto a direction.
#pragma once

#include "math/ExtensionsVectors.h"
#include "math/Lerpers.h"

namespace ZELVectors {

// The arithmetic mean, not the middle of the shorter arc: 350 and 10 give 180.
inline float Center4Angles360(float deg1, float deg2) {
	const float turns = std::max(0.0f, std::ceil(-std::min(deg1, deg2) / 360));
	return std::fmod((deg1 + deg2) / 2 + turns * 360, 360.0f);
}
inline Vec2 CalcEulerAngles(Vec3 localPoint) {
	return Vec2{Atan2(localPoint.y, localPoint.z), Atan2(localPoint.x, localPoint.z)} * RAD_TO_DEG;
}

// An orthonormal basis around `forward`, with up as close to world up as possible.
inline void Forward2RightAndUp(Vec3 forward, Vec3& up, Vec3& right) {
	const Quat look = LookRotation(forward);
	up = look * Vec3::Up;
	right = look * Vec3::Right;
}

} // namespace ZELVectors

namespace ExtensionsVectors {

inline Vec3 NearestPointOnAxis(Vec3 axisDirection, Vec3 testPoint, bool isNormalized) {
	const Vec3 axis = isNormalized ? axisDirection : Normalized(axisDirection);
	return axis * Dot(testPoint, axis);
}
inline Vec3 NearestPointOnLine(Vec3 lineDirection, Vec3 linePos, Vec3 testPoint, bool isNormalized) {
	return linePos + NearestPointOnAxis(lineDirection, testPoint - linePos, isNormalized);
}
inline float DirectionDotLerped(Vec3 me, Vec3 closerWpos, Vec3 distantWpos, float clipDotValue) {
	return Lerpers::Inverse_Clamp(clipDotValue, 1.0f, DirectionDot(me, closerWpos, distantWpos));
}

} // namespace ExtensionsVectors
