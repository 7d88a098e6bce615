/*
 * Measures and offsets the corners of 2D paths, intersects lines and segments, and finds distances
 * to segments. Corner extrusion and the segment test both rest on the infinite line intersection,
 * which reports parallel lines by returning false. The distance functions share one template for
 * 2D and 3D.
 */
#include "math/collision/PointsAndLines.h"

#include "math/ZELVectors.h"
#include "math/collision/OOBB_2D_Edges.h"

#include <cmath>

namespace {
float AngleClockwiseFromUp(Vec2 v) {
	// Swapping x and y measures clockwise from up: (1, 0) gives 90, and (-1, 0) gives -90, hence
	// 270.
	const float angle = Atan2(v.x, v.y) * RAD_TO_DEG;
	return angle < 0 ? angle + 360 : angle;
}

template<class Vec> float SquaredDistanceToSegment(Vec pos, Vec l1, Vec l2) {
	const Vec line = l2 - l1;
	// The first two tests catch points beyond either end; otherwise the nearest point is the
	// projection onto the line.
	if (Dot(line, l1 - pos) > 0) return SquaredLength(l1 - pos);
	if (Dot(line, l2 - pos) < 0) return SquaredLength(l2 - pos);
	const float length = SquaredLength(line);
	// Both ends coincide, so there is no line to project onto.
	if (length == 0) return SquaredLength(l1 - pos);
	return SquaredLength(l1 + line * (Dot(pos - l1, line) / length) - pos);
}
} // namespace

namespace PointsAndLines {
float AngleBetween3Points(Vec2 corner, Vec2 prev, Vec2 next) {
	return ZELVectors::AngleBetweenNormalsInDeg(Normalized(prev - corner), Normalized(next - corner));
}

float AngleTurningThru3Points(Vec2 corner, Vec2 prev, Vec2 next) {
	// Both directions follow the path: (0, 0), (0, 1), (1, 1) turns by -90, while
	// AngleBetween3Points gives +90 there.
	return ZELVectors::AngleBetweenNormalsInDeg(Normalized(corner - prev), Normalized(next - corner));
}

void CalcRadialPointsBetween2Vectors(Vec2 corner, Vec2 prev, Vec2 next, int count, std::vector<Vec2>& result) {
	const float lengthA = Distance(prev, corner);
	const float lengthB = Distance(next, corner);
	const float angleA = AngleClockwiseFromUp(prev - corner);
	float angleB = AngleClockwiseFromUp(next - corner);
	// Keeps the sweep clockwise: from 350 to 10 becomes 350 to 370.
	if (angleB < angleA) angleB += 360;

	result.clear();
	result.push_back(prev);
	for (int i = 1; i <= count; i++) {
		// The ends are added separately, so a count of 3 gives 0.25, 0.5 and 0.75. The radius
		// blends along with the angle.
		const float t = float(i) / float(count + 1);
		const float angle = (angleA + (angleB - angleA) * t) * DEG_TO_RAD;
		result.push_back(corner + Vec2{Sin(angle), Cos(angle)} * (lengthA + (lengthB - lengthA) * t));
	}
	result.push_back(next);
}

bool CornerExtrude(Vec2 prev, Vec2 corner, Vec2 next, float value, Vec2& outCorner) {
	Vec2 in = Normalized(corner - prev), out = Normalized(next - corner);
	if (Same(in, Vec2())) in = out; // a repeated point has only one edge
	if (Same(out, Vec2())) out = in;
	if (Dot(in, out) < -0.9999f) {
		outCorner = next;
		return false;
	}
	constexpr float STRAIGHT = 0.0001f; // below this angle the intersection is numerically unstable
	const Vec2 offsetIn = Left(in) * value, offsetOut = Left(out) * value;
	// Equal directions from a repeated point end up here too, so the intersection never gets a
	// zero-length edge from one.
	if (std::abs(Cross(in, out)) < STRAIGHT)
		outCorner = corner + offsetOut;
	else
		FindInfiniteLineIntersectionPoint(prev + offsetIn, corner + offsetIn, corner + offsetOut, next + offsetOut,
										  outCorner);
	return true;
}

Vec2 CornerExtrude(Vec2 prev, Vec2 corner, Vec2 next, float value, float maxDist) {
	Vec2 extruded;
	CornerExtrude(prev, corner, next, value, extruded);
	// Sharp corners shoot far out: a right angle offset by 1 moves 1.41. If the path doubles back,
	// the point moves towards `next` instead.
	if (Distance(extruded, corner) <= maxDist) return extruded;
	return corner + Normalized(extruded - corner) * maxDist;
}

bool FindInfiniteLineIntersectionPoint(Vec2 ps1, Vec2 pe1, Vec2 ps2, Vec2 pe2, Vec2& point) {
	const Vec2 d1 = pe1 - ps1, d2 = pe2 - ps2;
	const float denominator = d1.y * d2.x - d1.x * d2.y;
	// Zero for parallel lines and also when either pair of points coincides.
	if (denominator == 0) {
		point = {};
		return false;
	}
	point = ps1 + d1 * (((ps1.x - ps2.x) * d2.y + (ps2.y - ps1.y) * d2.x) / denominator);
	return true;
}

LineSegmentResult FindPoint4LineSegmentsIntersection_HACK(Vec2 ps1, Vec2 pe1, Vec2 ps2, Vec2 pe2, Vec2& point) {
	using enum LineSegmentResult;
	constexpr float SAME_LINE_SQR = 0.000001f;
	point = {};
	if (OOBB_2D_Edges::OOBBTest(ps1, pe1, ps2, pe2)) return DoesNotCross;
	// After DoesNotCross, `point` may still hold the crossing of the infinite lines.
	if (FindInfiniteLineIntersectionPoint(ps1, pe1, ps2, pe2, point)) {
		const bool onBoth =
			IsPointInsideLineSegment_HACK(point, ps1, pe1) && IsPointInsideLineSegment_HACK(point, ps2, pe2);
		return onBoth ? SingleResult : DoesNotCross;
	}
	// Parallel segments that meet have an end of one on the other, within 0.001. Touching end to
	// end counts as overlap too.
	const bool touching = PointDistance2Line_2D_HACK_SQR(ps2, ps1, pe1) <= SAME_LINE_SQR ||
						  PointDistance2Line_2D_HACK_SQR(pe2, ps1, pe1) <= SAME_LINE_SQR ||
						  PointDistance2Line_2D_HACK_SQR(ps1, ps2, pe2) <= SAME_LINE_SQR ||
						  PointDistance2Line_2D_HACK_SQR(pe1, ps2, pe2) <= SAME_LINE_SQR;
	return touching ? PerfectOverlap : DoesNotCross;
}

bool IsPointInsideLineSegment_HACK(Vec2 pos, Vec2 l0, Vec2 l1) {
	const float length = SquaredLength(l1 - l0);
	// For ends at 0 and 4, 4 passes (16 <= 16, 0 < 16), but 0 fails (16 < 16).
	return SquaredLength(pos - l0) <= length && SquaredLength(pos - l1) < length;
}

bool IsPointInTheLineDirection_HACK(Vec2 p, Vec2 e0, Vec2 e1) { return Dot(p - e0, e1 - e0) >= 0; }

bool IsPointRightSideOfLine_HACK(Vec2 p, Vec2 e0, Vec2 e1) { return Cross(e1 - e0, p - e0) <= 0; }

bool IsCornerConvex(Vec2 corner, Vec2 leftPoint, Vec2 rightPoint) {
	// Order matters: between (0, 0) and (2, 0), a corner at (1, -1) is convex, one at (1, 1)
	// isn't. A straight corner counts as convex.
	return IsPointRightSideOfLine_HACK(corner, leftPoint, rightPoint);
}

float PointDistance2Line_2D_HACK_SQR(Vec2 pos, Vec2 l1, Vec2 l2) { return SquaredDistanceToSegment(pos, l1, l2); }

float PointDistance2Line_2D(Vec2 pos, Vec2 l1, Vec2 l2) { return Sqrt(SquaredDistanceToSegment(pos, l1, l2)); }

float CalcClosestDistance2Line4Point(Vec3 pos, Vec3 l1, Vec3 l2) { return Sqrt(SquaredDistanceToSegment(pos, l1, l2)); }
} // namespace PointsAndLines
