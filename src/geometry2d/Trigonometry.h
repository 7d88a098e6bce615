#pragma once

#include "math/collision/PointsAndLines.h"

namespace Trigonometry {
// Positive if `p` is left of the line from `from` to `to`: twice the area of the triangle, in double precision.
inline double Side(Vec2 from, Vec2 to, Vec2 p) {
	return (double(to.x) - from.x) * (double(p.y) - from.y) - (double(to.y) - from.y) * (double(p.x) - from.x);
}
inline bool IsCW(Vec2 p0, Vec2 p1, Vec2 p2) { return Cross(p1 - p0, p2 - p0) <= 0; } // also true when collinear
inline float Area3DTriangle(Vec3 p0, Vec3 p1, Vec3 p2) { return Length(Cross(p1 - p0, p2 - p0)) * 0.5f; }
} // namespace Trigonometry
