#include "ui/graphics/UIEffectsHelper.h"

#include <algorithm>
#include <cmath>

namespace {

// A triangle edge and the change in UV along it.
struct EdgeStep {
	Vec2 edge, uv;
	Vec2 PerUnit() const {
		const float length = Length(edge);
		return length == 0 ? Vec2{} : uv / length;
	}
};

void Grow(UIEffectsHelper::GlowRegion& region, Vec2 point) {
	region = {std::min(region.x, point.x), std::min(region.y, point.y), std::max(region.z, point.x),
			  std::max(region.w, point.y)};
}

} // namespace

void UIEffectsHelper::Extrude(std::vector<UIVertex>& triangles, Vec2 size, float depth,
							  std::vector<GlowRegion>* regions, Vec3 worldScale) {
	const auto ratio = [&](float scale) { return scale == 0 ? 1 : worldScale.x / scale; };
	const float vMinScale = ratio(worldScale.y);
	const float uMaxScale = ratio(worldScale.z);
	bool open = false;
	GlowRegion region;
	const auto close = [&] {
		if (open && regions) regions->push_back(region);
		open = false;
	};
	if (regions) regions->clear();

	for (size_t i = 0; i + 3 <= triangles.size(); i += 3) {
		UIVertex* const vertices = &triangles[i];
		Vec2 p[3], t[3];
		for (int k = 0; k < 3; k++) {
			p[k] = {vertices[k].position.x, vertices[k].position.y};
			t[k] = vertices[k].uv0;
		}
		EdgeStep across{p[1] - p[0], t[1] - t[0]}, up{p[2] - p[1], t[2] - t[1]};
		if (std::abs(Normalized(across.edge).x) <= std::abs(Normalized(up.edge).x)) std::swap(across, up);

		const auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x});
		const auto [bottom, top] = std::minmax({p[0].y, p[1].y, p[2].y});
		const auto [uMin, uMax] = std::minmax({t[0].x, t[1].x, t[2].x});
		const auto [vMin, vMax] = std::minmax({t[0].y, t[1].y, t[2].y});
		const bool flat = bottom == top; // a space ends the word
		if (flat) close();

		for (int k = 0; k < 3; k++) {
			// size.y widens and size.x heightens.
			const Vec2 offset{p[k].x <= (left + right) / 2 ? -size.y : size.y,
							  p[k].y <= (bottom + top) / 2 ? -size.x : size.x};
			const Vec2 moved = p[k] + offset;
			const Vec2 uv = t[k] + across.PerUnit() * (across.edge.x >= 0 ? offset.x : -offset.x) +
							up.PerUnit() * (up.edge.y >= 0 ? offset.y : -offset.y);
			vertices[k].position = {moved.x, moved.y, depth};
			vertices[k].uv0 = uv;
			vertices[k].normal = {std::abs(uv.x - t[k].x), std::abs(uv.y - t[k].y), 0};
			vertices[k].tangent = {uMin, vMin * vMinScale, uMax * uMaxScale, vMax};
			if (flat) continue;
			if (!open) region = {moved.x, moved.y, moved.x, moved.y};
			open = true;
			Grow(region, moved);
		}
	}
	close();
}
