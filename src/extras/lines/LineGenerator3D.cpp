#include "extras/lines/LineGenerator3D.h"

#include "math/ExtensionsVectors.h"
#include "math/collision/PointsAndLines.h"

#include <algorithm>

namespace LineGenerator3D {
namespace {
using namespace ExtensionsVectors;

std::array<Vec3, 2> BothSides(Vec3 point, Vec2 offset) {
	return {point + ToVector3XY(offset, 0), point - ToVector3XY(offset, 0)};
}

// A segment with square ends.
SegmentInfo OpenSegment(Vec3 start, Vec3 end, float width) {
	const Vec2 delta = ToVector2XY(end - start);
	const Vec2 dir = Normalized(delta);
	const Vec2 right = Right(dir);
	return {.start = start,
			.end = end,
			.dir = dir,
			.segmentSqrLength = SquaredLength(delta),
			.right = right,
			.miterIn = right * width / start.z,
			.miterOut = right * width / end.z};
}

void TryJoin(SegmentInfo& first, SegmentInfo& second, float width) {
	const Vec2 sum = first.dir + second.dir;
	if (SquaredLength(sum) >= first.segmentSqrLength) return; // at most two pixels long
	const Vec2 bisector = Normalized(Right(sum));
	const float cosHalfTurn = Dot(bisector, first.right);
	if (cosHalfTurn <= 0.5f) return;
	first.miterOut = second.miterIn = bisector / cosHalfTurn * (width / first.end.z);
	first.outConnected = second.inConnected = true;
}
} // namespace

std::array<Vec3, 2> SegmentInfo::GetCornerStartPoints() const { return BothSides(start, miterIn); }
std::array<Vec3, 2> SegmentInfo::GetCornerEndPoints() const { return BothSides(end, miterOut); }

std::array<Vec3, 4> SegmentInfo::GetCornerPoints() const {
	const auto [p0, p1] = GetCornerStartPoints();
	const auto [p2, p3] = GetCornerEndPoints();
	return {p0, p1, p2, p3};
}

void Line3D::AllocateSpace4Points(int pointCount) { segments.resize(std::max(pointCount - 1, 0)); }

void Line3D::SetNewPoints(std::span<const Vec3> screenSpacePoints, float width) {
	AllocateSpace4Points(int(screenSpacePoints.size()));
	for (size_t i = 0; i < segments.size(); i++) {
		segments[i] = OpenSegment(screenSpacePoints[i], screenSpacePoints[i + 1], width);
		if (i > 0) TryJoin(segments[i - 1], segments[i], width);
	}
}

Line3D NewLine(int pointCount) {
	Line3D line;
	line.AllocateSpace4Points(pointCount);
	return line;
}

Line3D NewBuildLine(std::span<const Vec3> screenSpacePoints, float width) {
	Line3D line;
	line.SetNewPoints(screenSpacePoints, width);
	return line;
}
} // namespace LineGenerator3D
