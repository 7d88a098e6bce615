#include "extras/geometry2d/Angles2D.h"

#include <cmath>

namespace Trigonometry {

constexpr float QUARTER = 3.1415927f * 0.5f;

float AngleOfVectors(Vec2 a, Vec2 b) { return Atan2(Cross(a, b), Dot(a, b)) * RAD_TO_DEG; }
float Angle180Vector(Vec2 v) { return AngleOfVectors(v, {0, 1}); }
float Angle360Vector(Vec2 v) {
	const float angle = Angle180Vector(v);
	return angle < 0 ? angle + 360 : angle;
}

float CircleLength4Radius(float radius) { return radius * QUARTER; }
float ArcLength4RadiusAngle(float radius, float angle) { return radius * QUARTER * std::abs(angle) / 360; }

} // namespace Trigonometry
