#pragma once

#include "math/collision/PointsAndLines.h"

namespace Trigonometry {
inline bool IsCW(Vec2 p0, Vec2 p1, Vec2 p2) { return Cross(p1 - p0, p2 - p0) <= 0; } // also true when collinear
inline float Area3DTriangle(Vec3 p0, Vec3 p1, Vec3 p2) { return Length(Cross(p1 - p0, p2 - p0)) * 0.5f; }
} // namespace Trigonometry
