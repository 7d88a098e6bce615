#include "shapes/ShapeModifier.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/Describe.h"
#include "math/collision/PointsAndLines.h"
#include "shapes/ShapeCreator.h"

DESCRIBE(ShapeModifier,
		 (effectType, flipAxis, effectCenter, rotateValue, shearPower, squeezeParameters, removeLineVertices,
		  removeStraightAngleThreshold, doInitialVertexMerging, mergeInitialVerticesDistance, bevelMode,
		  bevelConvexAnglesBiggerThan, bevelConcaveAnglesBiggerThan, bevelSegments, bevelRadius, bevelRadiusScale,
		  bevelRadiusLimit, doFinalVertexMerging, mergeFinalVerticesDistance, debugEnableBoxKiller, debugKillBoxCenter,
		  debugKillBoxSize, effectValue, bevelSegmentsPerRad),
		 ())

namespace {
Vec2 Wrapped(const std::vector<Vec2>& points, int i) { return points[(i + int(points.size())) % int(points.size())]; }

float TurnAt(const std::vector<Vec2>& points, int i) {
	return PointsAndLines::AngleTurningThru3Points(Wrapped(points, i), Wrapped(points, i - 1), Wrapped(points, i + 1));
}

// How much a corner matters to the outline: axis-aligned edges, long edges and a sharp turn all count.
struct CornerInfo {
	int flatSides = 0;
	float longestSide = 0, turn = 0;

	CornerInfo(const std::vector<Vec2>& points, int i) : turn(std::abs(TurnAt(points, i))) {
		constexpr float FLAT = 1e-6f;
		for (Vec2 side : {Wrapped(points, i) - Wrapped(points, i - 1), Wrapped(points, i + 1) - Wrapped(points, i)}) {
			flatSides += std::abs(side.x) <= FLAT || std::abs(side.y) <= FLAT;
			longestSide = std::max(longestSide, SquaredLength(side));
		}
	}
	bool IsWorthLessThan(const CornerInfo& other) const {
		const int mine = flatSides + (longestSide > other.longestSide) + (turn > other.turn);
		const int others = other.flatSides + (other.longestSide >= longestSide) + (other.turn >= turn);
		return mine < others;
	}
};
} // namespace

std::string ShapeModifier::FindFault() const { return FaultOfRange("bevelSegments", bevelSegments, 0, 64); }

void ShapeModifier::Evaluate(std::vector<EdgeStripInfo>& loops, Vec2 position) const {
	if (loops.empty()) return;
	if (debugEnableBoxKiller) {
		const OOBB_2D_Thin box(debugKillBoxCenter - debugKillBoxSize * 0.5f,
							   debugKillBoxCenter + debugKillBoxSize * 0.5f);
		for (EdgeStripInfo& loop : loops)
			for (size_t i = loop.points.size(); i-- > 0 && loop.points.size() > 3;)
				if (box.IsInside(loop.points[i])) loop.points.erase(loop.points.begin() + i);
	}
	const OOBB_2D_Thin box = CalcFullOOBB(loops);
	const Vec2 center = box.Min + box.Size() * effectCenter;
	const float extent = flipAxis ? box.Height() : box.Width(); // also of `t` below: shapes are authored for that
	for (EdgeStripInfo& loop : loops) {
		const bool isClockwise = loop.IsCWStrip();
		for (Vec2& p : loop.points) {
			if (flipAxis)
				p.y += (p.x - center.x) * shearPower;
			else
				p.x += (p.y - center.y) * shearPower;
		}
		if (rotateValue != 0) ShapeCreator::Rotate(loop, rotateValue, position);
		for (Vec2& p : loop.points) {
			if (effectType == EffectType::Squeeze_Linear && extent > 0) {
				const float t = (flipAxis ? p.x - box.Left() : p.y - box.Bot()) / extent;
				const float factor = Lerp(squeezeParameters.x, squeezeParameters.y, t);
				if (flipAxis)
					p.y = center.y + factor * (p.y - center.y);
				else
					p.x = center.x + factor * (p.x - center.x);
			}
			if (effectType == EffectType::SeparateX) {
				constexpr float expand_threshold = 0.001f; // points in the middle stay
				if (p.x > expand_threshold) p.x += squeezeParameters.x;
				if (p.x < -expand_threshold) p.x -= squeezeParameters.x;
			}
		}
		loop.SetCW(isClockwise); // a negative squeeze mirrors
		if (bevelMode != BevelMode::None) DoBevel(loop);
	}
}

void ShapeModifier::DoBevel(EdgeStripInfo& loop) const {
	if (doInitialVertexMerging) MergePoints(loop.points, mergeInitialVerticesDistance);
	std::vector<Vec2> beveled;
	for (int i = 0; i < int(loop.Count()); i++) {
		const float turn = TurnAt(loop.points, i); // negative at the convex corners of a clockwise loop
		if (std::abs(turn) < (turn <= 0 ? bevelConvexAnglesBiggerThan : bevelConcaveAnglesBiggerThan))
			beveled.push_back(loop.points[i]);
		else
			AddBeveledCorner(loop.GetAt(i - 1), loop.points[i], loop.GetAt(i + 1), beveled);
	}
	if (doFinalVertexMerging) MergePoints(beveled, mergeFinalVerticesDistance);
	loop.points = std::move(beveled);
}

// Replaces the corner by an arc tangent to both edges. A corner that folds straight back is dropped.
void ShapeModifier::AddBeveledCorner(Vec2 before, Vec2 at, Vec2 after, std::vector<Vec2>& points) const {
	const bool isAbsolute = bevelMode == BevelMode::AbsoluteRadius;
	const float fullRadius = bevelRadius * bevelRadiusScale;
	const float wanted = isAbsolute ? std::min(fullRadius, bevelRadiusLimit) : fullRadius;
	const float share = isAbsolute ? 0.5f : std::min(bevelRadiusLimit, 0.5f); // of each adjacent edge
	const float radius = std::min({wanted, share * Distance(after, at), share * Distance(before, at)});
	const Vec2 in = Normalized(at - before), out = Normalized(after - at);
	const Vec2 start = at - in * radius, end = at + out * radius;
	Vec2 center;
	if (!PointsAndLines::FindInfiniteLineIntersectionPoint(start, start + Right(in), end, end + Right(out), center))
		return;
	if (bevelSegments == 0) {
		points.push_back(start);
		return;
	}
	const float turn = Atan2(Cross(start - center, end - center), Dot(start - center, end - center));
	for (int i = 0; i <= bevelSegments; i++) {
		const float angle = turn * float(i) / float(bevelSegments);
		const float sine = Sin(angle);
		const float cosine = Cos(angle);
		const Vec2 arm = start - center;
		points.push_back(center + Vec2{arm.x * cosine - arm.y * sine, arm.x * sine + arm.y * cosine});
	}
}

// Of two nearly coincident points, removes the less important one. Never goes below three points.
void ShapeModifier::MergePoints(std::vector<Vec2>& points, float distance) const {
	if (removeLineVertices) RemoveVerticesOnStraightLines(points);
	int later = int(points.size());
	while (later > 0 && points.size() > 3) {
		const int earlier = later - 1, wrapped = later % int(points.size());
		if (SquaredLength(points[earlier] - points[wrapped]) < distance * distance) {
			const bool removeLater = CornerInfo(points, wrapped).IsWorthLessThan(CornerInfo(points, earlier));
			points.erase(points.begin() + (removeLater ? wrapped : earlier));
			if (removeLater && later <= int(points.size())) continue;
		}
		later = earlier;
	}
}

void ShapeModifier::RemoveVerticesOnStraightLines(std::vector<Vec2>& points) const {
	for (int i = int(points.size()) - 1; i >= 0 && points.size() > 3; i--)
		if (std::abs(TurnAt(points, i)) < removeStraightAngleThreshold) points.erase(points.begin() + i);
}
