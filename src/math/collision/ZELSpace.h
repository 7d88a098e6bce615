#pragma once

#include "engine/base/Math.h"

namespace ZELSpace {

float TriangleArea(Vec3 p1, Vec3 p2, Vec3 p3);
Vec3 TriangleNormal(Vec3 p1, Vec3 p2, Vec3 p3);

// An orthonormal basis. _up and _right point away from `left` and `right`.
void Calc3AxisVectorsFor3Points(Vec3 center, Vec3 left, Vec3 right, Vec3& _normal, Vec3& _right, Vec3& _up);

// The Euler angles that rotate `curRot` to face the target: x and y in -180..180, z in 0..360. At the target itself,
// the angles that undo `curRot`.
Vec3 CalcEulersTowardsPoint(Vec3 pos, Vec3 targetPos, Quat curRot);

// The width and height of a camera's view at a distance; `fov` is vertical.
Vec2 CalcViewPlaneSizeAtDistance(float fov, float aspect, float distance);

// The intersection point of three planes.
Vec3 plane3Intersect(Plane p1, Plane p2, Plane p3);

} // namespace ZELSpace
