#include "shapes/ShapeCreator.h"

#include <algorithm>

#include "math/ZELVectors.h"

using ZELVectors::AngleToVectorXY;

namespace ShapeCreator {
EdgeStripInfo GetCircle(float radius, int segments) {
	EdgeStripInfo outline;
	std::vector<Vec2>& e = outline.points;
	const float start = segments == 4 ? 45.0f : 0;
	for (int i = 0; i < segments; i++) e.push_back(AngleToVectorXY(start + float(i) * 360 / float(segments)) * radius);

	// Make mirrored points bit-identical, so that walls tile exactly.
	switch (segments) {
	case 3:
		e[0].x = 0;
		e[1].y = e[2].y;
		e[1].x = -e[2].x;
		break;
	case 4: {
		const float s = e[0].x;
		e = {{s, s}, {s, -s}, {-s, -s}, {-s, s}};
		break;
	}
	case 5:
		e[0].x = 0;
		e[2].y = e[3].y;
		e[2].x = -e[3].x;
		e[1].y = e[4].y;
		e[1].x = -e[4].x;
		break;
	case 6:
		e[1].x = e[2].x;
		e[4].x = e[5].x;
		break;
	}
	return outline;
}

EdgeStripInfo GetArc(float outerRadius, float innerRadius, float angleStart, float angleEnd, float innerAngleOffset,
					 float innerAngleWidth, int segments) {
	if (outerRadius < innerRadius) std::swap(outerRadius, innerRadius);
	innerRadius = std::max(innerRadius, 0.0f);
	if (angleEnd < angleStart) std::swap(angleStart, angleEnd);
	EdgeStripInfo outline;
	if (angleStart == angleEnd) return outline;
	const auto addPoint = [&](int i, float start, float range, float radius) {
		const int last = std::max(segments - 1, 1);
		const float turned = i == last && range == 360 ? 0 : float(i) * range / float(last); // a ring closes exactly
		outline.points.push_back(AngleToVectorXY(start + turned) * radius);
	};
	const float range = angleEnd - angleStart;
	for (int i = 0; i < segments; i++) addPoint(i, angleStart, range, outerRadius);
	if (innerRadius == 0) {
		outline.points.push_back({});
		return outline;
	}
	const float innerStart = angleStart - innerAngleWidth + innerAngleOffset;
	for (int i = segments - 1; i >= 0; i--) addPoint(i, innerStart, range + 2 * innerAngleWidth, innerRadius);
	return outline;
}

void Rotate(EdgeStripInfo& outline, float angle) {
	const Vec2 turn = AngleToVectorXY(angle); // sine, cosine
	for (Vec2& p : outline.points) p = {p.x * turn.y + p.y * turn.x, p.y * turn.y - p.x * turn.x};
}

void Rotate(EdgeStripInfo& outline, float angle, Vec2 about) {
	Move(outline, -about);
	Rotate(outline, angle);
	Move(outline, about);
}

void Scale(EdgeStripInfo& outline, Vec2 scale, Vec2 about) {
	for (Vec2& p : outline.points) p = {(p.x - about.x) * scale.x + about.x, (p.y - about.y) * scale.y + about.y};
	if (scale.x * scale.y < 0) outline.Invert();
}

void Move(EdgeStripInfo& outline, Vec2 offset) {
	for (Vec2& p : outline.points) p += offset;
}

void Mirror(EdgeStripInfo& outline, bool x, bool y) {
	for (Vec2& p : outline.points) p = {x ? -p.x : p.x, y ? -p.y : p.y};
	if (x != y) std::ranges::reverse(outline.points);
}

void Transform(EdgeStripInfo& outline, const Mat4& matrix) {
	for (Vec2& p : outline.points) {
		const Vec3 moved = TransformPoint(matrix, {p.x, p.y, 0});
		p = {moved.x, moved.y};
	}
	const bool mirrors = Cross(Column(matrix, 0), Column(matrix, 1)).z < 0;
	if (mirrors) std::ranges::reverse(outline.points);
}

void AlignFit(std::vector<EdgeStripInfo>& outlines, RegionFitMode fitType, Vec2 fitArea) {
	const OOBB_2D_Thin box = CalcFullOOBB(outlines);
	const auto moveAll = [&](Vec2 offset) {
		for (EdgeStripInfo& outline : outlines) Move(outline, offset);
	};
	const auto mapOnto = [&](Vec2 low, Vec2 high) {
		const auto ratio = [](float wanted, float current) { return current == 0 ? 1 : wanted / current; };
		moveAll(-box.Min);
		for (EdgeStripInfo& outline : outlines)
			Scale(outline, {ratio(high.x - low.x, box.Width()), ratio(high.y - low.y, box.Height())});
		moveAll(low);
	};
	switch (fitType) {
	case RegionFitMode::None: break;
	case RegionFitMode::CenteredOOBB: moveAll(-box.Center()); break;
	case RegionFitMode::FitRectangle_OrigoToUpRight: mapOnto({}, fitArea); break;
	case RegionFitMode::FitCentered:
	case RegionFitMode::FitHeightKeepAspect: // keeps the aspect of the region, not of the outline
	case RegionFitMode::SimpleScale: mapOnto(-fitArea, fitArea); break;
	case RegionFitMode::CenteredMass: {
		Vec2 sum;
		size_t count = 0;
		for (const EdgeStripInfo& outline : outlines) {
			for (Vec2 p : outline.points) sum += p;
			count += outline.Count();
		}
		if (count > 0) moveAll(sum / -float(count));
		break;
	}
	case RegionFitMode::BottomYZero: moveAll({0, -box.Min.y}); break;
	case RegionFitMode::FitRectangle_LeftOrigo_Height:
		mapOnto({0, fitArea.y * -0.5f}, {fitArea.x, fitArea.y * 0.5f});
		break;
	}
}
} // namespace ShapeCreator
