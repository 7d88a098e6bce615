#include "math/ZELPrimitives.h"

#include "math/collision/PointsAndLines.h"

namespace ZELPrimitives::Helpers {

static bool IsOdd(int number) { return number & 1; }

Vec2 CalcTriangleGridPos(Vec3 triangleRealExtrudedSize, float bottomBevelSize, Int2 grid) {
	const Vec3 size = triangleRealExtrudedSize;
	return {size.x * float(grid.x) * 0.5f, size.y * float(grid.y) + (IsOdd(grid.x) ? size.y - bottomBevelSize : 0)};
}

Vec2 CalcHexagonSizeFlatTop(float radius) { return {radius, radius * 0.866f}; }

Vec3 CalcHexagonSize(std::span<const std::vector<Vec2>> strips, float distance, Vec3 meshOOBB) {
	Vec2 corner;
	if (!strips.empty() && strips[0].size() >= 6)
		PointsAndLines::CornerExtrude(strips[0][4], strips[0][5], strips[0][0], distance, corner);
	return {meshOOBB.x, meshOOBB.y, 2 * corner.x};
}

Vec2 CalcHexagonPos(Vec3 hexagonSize, Int2 grid) {
	const float pitch = hexagonSize.x + hexagonSize.z;
	return {float(grid.x) * pitch + (IsOdd(grid.y) ? pitch / 2 : 0), hexagonSize.y * float(grid.y) * 0.5f};
}

} // namespace ZELPrimitives::Helpers
