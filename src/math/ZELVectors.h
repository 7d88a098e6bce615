#pragma once

#include "engine/base/Math.h"

#include <cmath>

// Angles, directions and bases. Angles "from up" grow clockwise, towards +x; the others counter-clockwise.
namespace ZELVectors {

// From one direction to the other, -180..180, counter-clockwise positive.
inline float AngleBetweenNormalsInRad(Vec2 vec1, Vec2 vec2) {
	return Atan2(vec1.x * vec2.y - vec1.y * vec2.x, Dot(vec1, vec2));
}
inline float AngleBetweenNormalsInDeg(Vec2 vec1, Vec2 vec2) {
	return AngleBetweenNormalsInRad(vec1, vec2) * RAD_TO_DEG;
}

// Clockwise from up: in [-180, 180], [0, 360] and [0, 360).
inline float Angle4Vector2_180(Vec2 a) {
	const float angle = AngleBetween(Vec3::Up, {a.x, a.y, 0});
	return a.x < 0 ? -angle : angle;
}
inline float Angle4Vector2_360(Vec2 a) {
	const float angle = Angle4Vector2_180(a);
	return angle < 0 ? angle + 360 : angle;
}
inline float Angle_Up360CW(Vec2 vec) { return std::fmod(Angle4Vector2_180(vec) + 360, 360.0f); }

// Positive when `b` lies to the right of `a` as seen from above.
inline float AngleBetween_LR(Vec3 a, Vec3 b) {
	const float angle = AngleBetween(a, b);
	return Cross(a, b).y < 0 ? -angle : angle;
}
inline float AngleBetween_360(Vec3 a, Vec3 b) { return std::fmod(AngleBetween_LR(a, b) + 360, 360.0f); }

// 0 and 90 degrees point up and right (XY), forward and right (XZ), or forward and up (YZ).
inline Vec2 AngleToVectorXY_Rad(float anglerad) { return {Sin(anglerad), Cos(anglerad)}; }
inline Vec2 AngleToVectorXY(float angledeg) { return AngleToVectorXY_Rad(angledeg * DEG_TO_RAD); }
inline Vec2 Angle360ToVectorXY(float angledeg) { return AngleToVectorXY(angledeg); }
inline Vec3 AngleToVectorXZ(float angledeg) { return {Sin(angledeg * DEG_TO_RAD), 0, Cos(angledeg * DEG_TO_RAD)}; }
inline Vec3 AngleToVectorYZ(float angledeg) { return {0, Sin(angledeg * DEG_TO_RAD), Cos(angledeg * DEG_TO_RAD)}; }

// Scales a point towards the corner of its quadrant of the square -1..1.
constexpr Vec2 ScaleInsideFromCornerUnit(Vec2 p, float scale, float aspect) {
	const Vec2 corner{p.x < 0 ? -1.0f : 1.0f, p.y < 0 ? -1.0f : 1.0f};
	return {corner.x + (p.x - corner.x) * scale, corner.y + scale * aspect * (p.y - corner.y)};
}

// From `maxPower` at the center down to 0 at `zeroDistance`.
float DistancePowerFalloff(Vec3 center, Vec3 point, float maxPower = 5, float zeroDistance = 4);

// Two directions perpendicular to `forward` and to each other.
void Forward2RightAndUp3(Vec3 forward, Vec3& up, Vec3& right);
Vec3 PerpendicularVector(Vec3 v);

// The normal of a ribbon that runs along `forward` and spans p0 to p1.
Vec3 CreateNormal(Vec3 p0, Vec3 p1, Vec3 forward);

} // namespace ZELVectors
