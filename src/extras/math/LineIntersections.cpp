#include "extras/math/LineIntersections.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace PointsAndLines {

bool isPointInsideLineSegment_SLOW(Vec2 pos, Vec2 l1, Vec2 l2) {
	return Dot(l2 - l1, l1 - pos) <= 0 && Dot(l2 - l1, l2 - pos) >= 0;
}

bool getClosestAlignedPoint_HACK(Vec2 pos, Vec2 l1, Vec2 l2, Vec2& point) {
	const float length = SquaredLength(l2 - l1);
	point = length == 0 ? l1 : Lerp(l1, l2, Dot(pos - l1, l2 - l1) / length);
	return true;
}

bool FindPoint4LineIntersectionForward_HACK(Vec2 ps1, Vec2 pe1, Vec2 ps2, Vec2 pe2, Vec2& point) {
	return FindInfiniteLineIntersectionPoint(ps1, pe1, ps2, pe2, point) &&
		   IsPointInTheLineDirection_HACK(point, ps1, pe1);
}

bool FindPoint4LineSegmentsIntersection(Vec2 ps1, Vec2 pe1, Vec2 ps2, Vec2 pe2, Vec2& point) {
	return FindInfiniteLineIntersectionPoint(ps1, pe1, ps2, pe2, point) &&
		   isPointInsideLineSegment_SLOW(point, ps1, pe1) && isPointInsideLineSegment_SLOW(point, ps2, pe2);
}

bool CalcLineSegmentHitPoints2Sphere(Vec3 lineStart, Vec3 lineEnd, Vec3 sphereCenter, float sphereRadius,
									 Vec3& outClosestHit, Vec3& outFurthestHit) {
	outClosestHit = outFurthestHit = sphereCenter;
	const Vec3 direction = Normalized(lineEnd - lineStart);
	const Vec3 toCenter = sphereCenter - lineStart;
	const float nearest = Dot(toCenter, direction);
	const float missSquared = SquaredLength(toCenter - direction * nearest);
	if (nearest < 0 || missSquared > sphereRadius * sphereRadius) return false;
	const float half = Sqrt(sphereRadius * sphereRadius - missSquared);
	const float leaves = nearest + half;
	outClosestHit = lineStart + direction * (nearest < half ? leaves : nearest - half); // from inside: the exit point
	outFurthestHit = lineStart + direction * leaves;
	return true;
}

} // namespace PointsAndLines

namespace LinesAndCircles {

int findLineCircleIntersections(Vec2 center, float radius, Vec2 point1, Vec2 point2, Vec2& intersection1,
								Vec2& intersection2) {
	constexpr float NONE = std::numeric_limits<float>::quiet_NaN();
	intersection1 = intersection2 = {NONE, NONE};
	const Vec2 d = point2 - point1, from = point1 - center;
	const float a = SquaredLength(d), b = Dot(from, d), miss = Cross(d, from);
	const float discriminant = a * radius * radius - miss * miss;
	if (a <= 0.0000001f || discriminant < 0) return 0;
	intersection1 = point1 + d * ((-b + std::sqrt(discriminant)) / a);
	if (discriminant == 0) return 1;
	intersection2 = point1 + d * ((-b - std::sqrt(discriminant)) / a);
	return 2;
}

Vec2 PointCircleClosestIntersection(Vec2 center, float radius, Vec2 lineStart, Vec2 lineEnd) {
	Vec2 one, other;
	const int count = findLineCircleIntersections(center, radius, lineStart, lineEnd, one, other);
	if (count == 0) return {};
	return count == 2 && Distance(other, lineStart) <= Distance(one, lineStart) ? other : one;
}

bool LineCircleHit(Vec2 center, float radius, Vec2 point1, Vec2 point2) {
	Vec2 crossings[2];
	const int count = findLineCircleIntersections(center, radius, point1, point2, crossings[0], crossings[1]);
	return std::any_of(crossings, crossings + count,
					   [&](Vec2 at) { return PointsAndLines::IsPointInsideLineSegment_HACK(at, point1, point2); });
}

} // namespace LinesAndCircles
