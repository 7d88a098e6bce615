/*
 * Edits lists of segments in place, where each two consecutive points form one segment.
 */
#include "game/rims/VisualHelpers.h"

#include "game/tunnel/WorldCreator.h"

namespace VisualHelpers {

// Walks backwards from the original end, so appended points are never mirrored again. A segment A,
// B is appended as B', A', because mirroring reverses the winding and the swap restores it.
static void Mirror(std::vector<Vec2>& rims, Vec2 scale) {
	for (size_t i = rims.size(); i >= 2; i -= 2) {
		for (const Vec2 p : {rims[i - 1], rims[i - 2]}) rims.push_back({p.x * scale.x, p.y * scale.y});
	}
}

void MirrorLeftRight(std::vector<Vec2>& rims) { Mirror(rims, {-1, 1}); }

void MirrorTopBottom(std::vector<Vec2>& rims) { Mirror(rims, {1, -1}); }

void ScaleRims2WorldDimension(std::vector<Vec2>& rims, Vec2 scale) {
	const Vec2 radius = WorldCreator::TunnelDim().RawRadius();
	for (Vec2& p : rims) p = {scale.x * radius.x * p.x, scale.y * radius.y * p.y};
}

void ScaleSegments(std::vector<Vec2>& rims, float factor) {
	// An unpaired last point is left unchanged.
	for (size_t i = 0; i + 1 < rims.size(); i += 2) {
		const Vec2 middle = (rims[i] + rims[i + 1]) * 0.5f;
		const Vec2 half = (rims[i + 1] - rims[i]) * (0.5f * factor);
		rims[i] = middle - half;
		rims[i + 1] = middle + half;
	}
}

} // namespace VisualHelpers
