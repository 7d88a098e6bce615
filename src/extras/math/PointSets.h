// Points spread evenly over a rectangle, a sphere or a helix.
#pragma once

#include "engine/base/Math.h"

#include <span>
#include <vector>

namespace ZELPoints {
// Random points in -size..size, pushed apart for up to 30 passes. Pushing may move them out of the rectangle.
std::vector<Vec2> CreateRandomPoints(int count, Vec2 size, float pushDistance);
// One pass: both points of each pair closer than `pushDistance` move by the full shortfall. False if nothing moved.
bool PointListPushApart(std::span<Vec2> points, float pushDistance);
} // namespace ZELPoints

namespace ZELSpiral {
// A helix of radius 1 around the y axis, from -height/2 to height/2, with `segments` points per turn.
std::vector<Vec3> CreateSpiral(int count, float segments, float height);
// A golden-angle spiral on the unit sphere, from the bottom up. Points within `poleGap` of a pole, in y, are left out.
std::vector<Vec3> CreateSphere(int count, float poleGap);
} // namespace ZELSpiral
