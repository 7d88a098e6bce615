/*
 * Derives areas, normals, bases and angles from points, sizes a camera's view and intersects
 * planes.
 */
#include "math/collision/ZELSpace.h"

#include "math/ExtensionsQuaternion.h"

#include <algorithm>

namespace ZELSpace {

static float heron(float a, float b, float c) {
	// Half the perimeter: sides 3, 4, 5 give s = 6 and the root of 36, an area of 6.
	const float s = (a + b + c) * 0.5f;
	return Sqrt(std::max(0.0f, (s - c) * ((s - b) * (s * (s - a))))); // slivers may round to below zero
}

float TriangleArea(Vec3 p1, Vec3 p2, Vec3 p3) { return heron(Distance(p1, p2), Distance(p2, p3), Distance(p3, p1)); }

Vec3 TriangleNormal(Vec3 p1, Vec3 p2, Vec3 p3) { return Normalized(Cross(Normalized(p2 - p1), Normalized(p3 - p1))); }

void Calc3AxisVectorsFor3Points(Vec3 center, Vec3 left, Vec3 right, Vec3& _normal, Vec3& _right, Vec3& _up) {
	_up = Normalized(left - center);
	_right = Normalized(right - center);
	_normal = Normalized(Cross(_up, _right));
	// `left` and `right` needn't be perpendicular, so up is rebuilt from the normal; each of these
	// crosses also flips its axis.
	_up = Normalized(Cross(_normal, _right));
	_right = Normalized(Cross(_normal, _up));
}

Vec3 CalcEulersTowardsPoint(Vec3 pos, Vec3 targetPos, Quat curRot) {
	const Vec3 direction = targetPos - pos;
	// A zero direction has no look rotation.
	const Quat to = Same(direction, {}) ? Quat() : LookRotation(Normalized(direction), curRot * Vec3::Up);
	const Vec3 angles = ToEuler(ExtensionsQuaternion::RotationToOther(curRot, to));
	return {angles.x > 180 ? angles.x - 360 : angles.x, angles.y > 180 ? angles.y - 360 : angles.y, angles.z};
}

Vec2 CalcViewPlaneSizeAtDistance(float fov, float aspect, float distance) {
	const float height = 2 * Tan(fov * 0.5f * DEG_TO_RAD) * distance;
	return {height * aspect, height};
}

Vec3 plane3Intersect(Plane p1, Plane p2, Plane p3) {
	const Vec3 a = p1.normal, b = p2.normal, c = p3.normal;
	const float volume = Dot(a, Cross(b, c));
	// Some normals are parallel or all lie in one plane, so there is no single point.
	if (volume == 0) return {};
	// For x = 1, y = 2, z = 3 the d values are -1, -2, -3 and the volume is 1, giving (1, 2, 3).
	return (-p1.d * Cross(b, c) - p2.d * Cross(c, a) - p3.d * Cross(a, b)) / volume;
}

} // namespace ZELSpace
