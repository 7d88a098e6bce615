#include "extras/geometry2d/MoreTrigonometry.h"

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

float Area3DPolygon(std::span<const Vec3> polygon, Vec3 normal) {
	Vec3 sum;
	for (size_t i = 0; i < polygon.size(); i++) sum += Cross(polygon[i], polygon[(i + 1) % polygon.size()]);
	const float x = std::abs(normal.x), y = std::abs(normal.y), z = std::abs(normal.z);
	const auto axis = x > y && x > z ? &Vec3::x : y > z ? &Vec3::y : &Vec3::z;
	return sum.*axis * 0.5f * Length(normal) / std::abs(normal.*axis);
}

// By the part of space round the triangle (corner, side or inside) in which the point lies.
Vec3 ClosestPtPointTriangle(Vec3 p, Vec3 a, Vec3 b, Vec3 c) {
	const Vec3 ab = b - a, ac = c - a;
	const float d1 = Dot(ab, p - a), d2 = Dot(ac, p - a);
	if (d1 <= 0 && d2 <= 0) return a;
	const float d3 = Dot(ab, p - b), d4 = Dot(ac, p - b);
	if (d3 >= 0 && d4 <= d3) return b;
	const float vc = d1 * d4 - d3 * d2;
	if (vc <= 0 && d1 >= 0 && d3 <= 0) return a + ab * (d1 / (d1 - d3));
	const float d5 = Dot(ab, p - c), d6 = Dot(ac, p - c);
	if (d6 >= 0 && d5 <= d6) return c;
	const float vb = d5 * d2 - d1 * d6;
	if (vb <= 0 && d2 >= 0 && d6 <= 0) return a + ac * (d2 / (d2 - d6));
	const float va = d3 * d6 - d5 * d4;
	if (va <= 0 && d4 >= d3 && d5 >= d6) return b + (c - b) * ((d4 - d3) / ((d4 - d3) + (d5 - d6)));
	return a + (ab * vb + ac * vc) / (va + vb + vc);
}

bool IsPointFrontOfPlane(Vec3 planePoint, Vec3 planeNormal, Vec3 testPoint) {
	return Dot(planeNormal, testPoint - planePoint) > 0;
}
}
