#include "extras/geometry2d/EdgeLoopToolsExtensions.h"

#include "math/collision/PointsAndLines.h"

#include <algorithm>
#include <cmath>

float EdgeLoopToolsExtensions::GetCornerAngle(const EdgeStripInfo& loop, int i) {
	const Vec2 in = GetIncomingVector(loop, i);
	const Vec2 out = GetOutgoingVector(loop, i);
	return std::abs(Atan2(Cross(in, out), Dot(in, out)));
}

void EdgeLoopToolsExtensions::sortedAdditionalHit(EdgeStripInfo additional, std::vector<EdgeStripInfo>& sorted) {
	const auto area = [](const EdgeStripInfo& loop) {
		const Vec2 size = loop.CalcOOBB().Size();
		return size.x * size.y;
	};
	sorted.insert(std::ranges::upper_bound(sorted, area(additional), {}, area), std::move(additional));
}
