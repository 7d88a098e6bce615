#include "geometry2d/EdgeStripInfo.h"

#include <algorithm>
#include <cmath>

#include "math/ZELMathf.h"

Vec2 EdgeStripInfo::GetAt(int index) const { return points[ZELMathf::Mod(index, int(points.size()))]; }

bool EdgeStripInfo::Validate() const {
	return points.size() >= 3 &&
		   std::ranges::all_of(points, [](Vec2 p) { return std::isfinite(p.x) && std::isfinite(p.y); });
}

double EdgeStripInfo::SignedArea() const {
	double sum = 0;
	for (size_t i = 0, last = points.size() - 1; i < points.size(); last = i++)
		sum += (double(points[i].x) - points[last].x) * (double(points[i].y) + points[last].y);
	return sum / 2;
}

void EdgeStripInfo::SetCW(bool clockwise) {
	if (IsCWStrip() != clockwise) Invert();
}

void EdgeStripInfo::Invert() {
	if (!points.empty()) std::reverse(points.begin() + 1, points.end());
}

OOBB_2D_Thin EdgeStripInfo::CalcOOBB() const { return points.empty() ? OOBB_2D_Thin() : OOBB_2D_Thin(points); }

// Counts the edges crossed by a ray to the right. An edge includes its upper end but not its lower one, so a ray
// through a vertex counts once, and a point on a top edge is inside.
bool EdgeStripInfo::IsInside(Vec2 point) const {
	bool inside = false;
	for (size_t i = 0, last = points.size() - 1; i < points.size(); last = i++) {
		const Vec2 a = points[last], b = points[i];
		if ((a.y >= point.y) == (b.y >= point.y)) continue;
		const double x = a.x + (double(point.y) - a.y) * (double(b.x) - a.x) / (double(b.y) - a.y);
		if (point.x < x) inside = !inside;
	}
	return inside;
}

void EdgeStripInfo::FitToCenteredArea(RegionFitMode type, Vec2 fitSize) {
	if (points.empty()) return;
	const OOBB_2D_Thin box = CalcOOBB();
	const Vec2 size = box.Size(), center = box.Center();
	const Vec2 scale = {size.x == 0 ? 1 : fitSize.x / size.x, size.y == 0 ? 1 : fitSize.y / size.y};
	const auto move = [&](Vec2 origin, Vec2 by) {
		for (Vec2& p : points) p = {(p.x - origin.x) * by.x, (p.y - origin.y) * by.y};
		if (by.x * by.y < 0) Invert();
	};
	switch (type) {
	case RegionFitMode::None: break;
	case RegionFitMode::CenteredOOBB: move(center, {1, 1}); break;
	case RegionFitMode::FitRectangle_OrigoToUpRight: move(box.Min, scale); break;
	case RegionFitMode::FitCentered: move(center, scale); break;
	case RegionFitMode::CenteredMass: {
		Vec2 sum;
		for (Vec2 p : points) sum += p;
		move(sum / float(points.size()), {1, 1});
		break;
	}
	case RegionFitMode::BottomYZero: move({0, box.Min.y}, {1, 1}); break;
	case RegionFitMode::FitRectangle_LeftOrigo_Height: move({box.Min.x, center.y}, scale); break;
	case RegionFitMode::SimpleScale: move({}, fitSize); break;
	case RegionFitMode::FitHeightKeepAspect:
		move({}, {size.y == 0 ? 1 : fitSize.y * size.x / size.y, fitSize.y});
		break;
	}
}

OOBB_2D_Thin CalcFullOOBB(const std::vector<EdgeStripInfo>& loops) {
	OOBB_2D_Thin full;
	bool started = false;
	for (const EdgeStripInfo& loop : loops) {
		const OOBB_2D_Thin box = loop.CalcOOBB();
		if (started)
			full.Update(box);
		else
			full = box;
		started = true;
	}
	return full;
}
