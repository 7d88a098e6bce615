#include "extras/math/Paths.h"

#include "engine/base/Random.h"
#include "math/Lerpers.h"
#include "math/ZELVectors.h"
#include "math/collision/PointsAndLines.h"

#include <algorithm>
#include <cmath>

namespace Paths {
Vec2 Segment::GetLerpPos(float, Vec2& rightVector) const {
	rightVector = {1, 0};
	return incomingPoint;
}

Straight::Straight(Vec2 from, Vec2 to) : vec(Normalized(to - from)), right(Right(vec)) {
	incomingPoint = from;
	outgoingPoint = to;
	length = Distance(from, to);
}

Vec2 Straight::GetLerpPos(float lerp, Vec2& rightVector) const {
	rightVector = right;
	return Lerp(incomingPoint, outgoingPoint, lerp);
}

Corner::Corner(Vec2 previous, Vec2 vertex, Vec2 next, float fraction)
	: incomingNormal(Normalized(vertex - previous)), outgoingNormal(Normalized(next - vertex)), cornerPoint(vertex),
	  curveAngle(ZELVectors::AngleBetweenNormalsInDeg(incomingNormal, outgoingNormal)), circleCenterPoint(vertex) {
	constexpr float MIN_SINE = 0.0001f; // edges closer to parallel have no usable arc center
	const bool isRounded = std::abs(Cross(incomingNormal, outgoingNormal)) >= MIN_SINE;
	const float cut = isRounded ? fraction * std::min(Distance(previous, vertex), Distance(vertex, next)) : 0;
	incomingPoint = vertex - incomingNormal * cut;
	outgoingPoint = vertex + outgoingNormal * cut;
	if (!isRounded) return;

	const float leftToCenter = cut / Tan(curveAngle / 2 * DEG_TO_RAD);
	circleCenterPoint = incomingPoint + Left(incomingNormal) * leftToCenter;
	curveRadius = std::abs(leftToCenter);
	circleLength = curveRadius * 360 * DEG_TO_RAD;
	length = curveRadius * std::abs(curveAngle) * DEG_TO_RAD;
}

Vec2 Corner::GetLerpPos(float lerp, Vec2& rightVector) const {
	const float turn = Clamp01(lerp) * curveAngle * DEG_TO_RAD;
	rightVector = Right(incomingNormal) * Cos(turn) + incomingNormal * Sin(turn);
	// In a left turn the right-hand side faces away from the center.
	return circleCenterPoint + rightVector * std::copysign(curveRadius, curveAngle);
}

std::vector<Corner> CreatePathCorneringParameters(std::span<const Vec2> points, float cornerMinRandom,
												  float cornerMaxRandom) {
	const size_t count = points.size();
	std::vector<Corner> corners;
	for (size_t i = 0; i < count; i++)
		corners.emplace_back(points[(i + count - 1) % count], points[i], points[(i + 1) % count],
							 Random::Range(cornerMinRandom, cornerMaxRandom));
	return corners;
}

void Path::BuildPathLayout() {
	fullPath.clear();
	pathTotalLength = 0;
	if (tempCorners2.size() < 3) return;
	Vec2 from = tempCorners2.back().outgoingPoint;
	for (const Corner& corner : tempCorners2) {
		fullPath.push_back(std::make_unique<Straight>(from, corner.incomingPoint));
		fullPath.push_back(std::make_unique<Corner>(corner));
		from = corner.outgoingPoint;
	}
	for (const auto& segment : fullPath) {
		segment->lengthStart = pathTotalLength;
		pathTotalLength += segment->length;
		segment->lengthEnd = pathTotalLength;
	}
}

const Segment* Path::FindStartSegment(float lerpInTotalLength, float& segLerp) const {
	for (const auto& segment : fullPath)
		if (segment->lengthStart <= lerpInTotalLength && lerpInTotalLength < segment->lengthEnd) {
			segLerp = Lerpers::Inverse_Clamp(segment->lengthStart, segment->lengthEnd, lerpInTotalLength);
			return segment.get();
		}
	segLerp = 1;
	return fullPath.empty() ? nullptr : fullPath.back().get();
}
} // namespace Paths
