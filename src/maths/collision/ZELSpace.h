#pragma once

#include "engine/base/Math.h"

namespace ZELSpace {

float TriangleArea(Vec3 p1, Vec3 p2, Vec3 p3);
Vec3 TriangleNormal(Vec3 p1, Vec3 p2, Vec3 p3);

// Three axes square to each other. _up and _right point away from `left` and `right`.
void Calc3AxisVectorsFor3Points(Vec3 center, Vec3 left, Vec3 right, Vec3& _normal, Vec3& _right, Vec3& _up);

// The angles that turn `curRot` to look at the target: x and y in -180..180, z in 0..360. From the target itself, those
// that undo the rotation.
Vec3 CalcEulersTowardsPoint(Vec3 pos, Vec3 targetPos, Quat curRot);

// Width and height that a camera sees at a distance; `fov` is its vertical angle.
Vec2 CalcViewPlaneSizeAtDistance(float fov, float aspect, float distance);

// The point that three planes share.
Vec3 plane3Intersect(Plane p1, Plane p2, Plane p3);

}
