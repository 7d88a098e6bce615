// Corners, lines and segments in 2D, y up. Positive offsets go to the left of the direction of travel, which is
// outwards for a clockwise outline.
#pragma once

#include <vector>

#include "engine/base/Math.h"

constexpr float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
constexpr Vec2 Left(Vec2 v) { return {-v.y, v.x}; }
constexpr Vec2 Right(Vec2 v) { return {v.y, -v.x}; }

namespace PointsAndLines {
enum class LineSegmentResult { SingleResult, DoesNotCross, PerfectOverlap };

// Signed degrees, counter-clockwise positive.
float AngleBetween3Points(Vec2 corner, Vec2 prev, Vec2 next);
float AngleTurningThru3Points(Vec2 corner, Vec2 prev, Vec2 next); // 0 for a straight corner

// `prev`, then `count` points on the clockwise arc around the corner, then `next`.
void CalcRadialPointsBetween2Vectors(Vec2 corner, Vec2 prev, Vec2 next, int count, std::vector<Vec2>& result);

// The corner after offsetting both its edges by `value`. If the path doubles back, gives `next` and returns false.
bool CornerExtrude(Vec2 prev, Vec2 corner, Vec2 next, float value, Vec2& outCorner);
Vec2 CornerExtrude(Vec2 prev, Vec2 corner, Vec2 next, float value, float maxDist);

bool FindInfiniteLineIntersectionPoint(Vec2 ps1, Vec2 pe1, Vec2 ps2, Vec2 pe2, Vec2& point);

// A segment includes its end but not its start, so a line through a shared vertex intersects once.
LineSegmentResult FindPoint4LineSegmentsIntersection_HACK(Vec2 ps1, Vec2 pe1, Vec2 ps2, Vec2 pe2, Vec2& point);

// For a point known to be on the line: whether it lies between the ends, l1 included and l0 excluded.
bool IsPointInsideLineSegment_HACK(Vec2 pos, Vec2 l0, Vec2 l1);
bool IsPointInTheLineDirection_HACK(Vec2 p, Vec2 e0, Vec2 e1);
bool IsPointRightSideOfLine_HACK(Vec2 p, Vec2 e0, Vec2 e1); // or on it
bool IsCornerConvex(Vec2 corner, Vec2 leftPoint, Vec2 rightPoint);

float PointDistance2Line_2D_HACK_SQR(Vec2 pos, Vec2 l1, Vec2 l2); // squared, to the segment
float PointDistance2Line_2D(Vec2 pos, Vec2 l1, Vec2 l2);
float CalcClosestDistance2Line4Point(Vec3 pos, Vec3 l1, Vec3 l2); // to the segment
} // namespace PointsAndLines
