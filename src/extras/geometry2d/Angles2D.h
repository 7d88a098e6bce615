// Angles of 2D vectors, and arc lengths.
#pragma once

#include "geometry2d/Trigonometry.h"

namespace Trigonometry {

inline float VectorToRadAngle(Vec2 v) { return Atan2(v.y, v.x); }
float AngleOfVectors(Vec2 a, Vec2 b); // signed degrees, counter-clockwise positive
float Angle180Vector(Vec2 v);         // from v to up
float Angle360Vector(Vec2 v);

// Despite their names, both return a quarter of the true length.
float CircleLength4Radius(float radius);
float ArcLength4RadiusAngle(float radius, float angle);

} // namespace Trigonometry
