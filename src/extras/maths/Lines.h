#pragma once

#include "maths/collision/PointsAndLines.h"

// Tests of lines that nothing in the game calls yet.

namespace PointsAndLines {

// Along a corner's middle, as long as a miter joint is there.
Vec2 CornerMiter(Vec2 prev, Vec2 corner, Vec2 next);
Vec2 CornerNormal(Vec2 prev, Vec2 corner, Vec2 next);

// Whether a point that lies on a line lies between two of its points, both included.
bool isPointInsideLineSegment_SLOW(Vec2 pos, Vec2 l1, Vec2 l2);

// The point of a segment that lies closest.
bool getClosestAlignedPoint_HACK(Vec2 pos, Vec2 l1, Vec2 l2, Vec2& point); // always true
constexpr bool IsPointRightSideOfLine_Untested(Vec2 p, Vec2 e0, Vec2 e1) { return Cross(e1 - e0, p - e0) > 0; } // left

// A crossing of two endless lines that lies ahead of ps1.
bool FindPoint4LineIntersectionForward_HACK(Vec2 ps1, Vec2 pe1, Vec2 ps2, Vec2 pe2, Vec2& point);

// A crossing of two segments; both ends of each count.
bool FindPoint4LineSegmentsIntersection(Vec2 ps1, Vec2 pe1, Vec2 ps2, Vec2 pe2, Vec2& point);

// Where a ray from lineStart meets a sphere; one whose centre lies behind the start is missed.
bool CalcLineSegmentHitPoints2Sphere(Vec3 lineStart, Vec3 lineEnd, Vec3 sphereCenter, float sphereRadius,
									 Vec3& outClosestHit, Vec3& outFurthestHit);

}

namespace LinesAndCircles {

// The number of points that an endless line shares with a circle. Those that don't exist are left as they are.
int findLineCircleIntersections(Vec2 center, float radius, Vec2 point1, Vec2 point2, Vec2& intersection1,
								Vec2& intersection2);
Vec2 PointCircleClosestIntersection(Vec2 center, float radius, Vec2 lineStart, Vec2 lineEnd); // (0, 0) for none
bool LineCircleHit(Vec2 center, float radius, Vec2 point1, Vec2 point2);

}
