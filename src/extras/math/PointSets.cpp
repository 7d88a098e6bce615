#include "extras/math/PointSets.h"

#include "math/random/ZELRandoms.h"

#include <algorithm>
#include <cmath>

std::vector<Vec2> ZELPoints::CreateRandomPoints(int count, Vec2 size, float pushDistance) {
	constexpr int MAX_PASSES = 30;
	std::vector<Vec2> points;
	for (int i = 0; i < count; i++) {
		const Vec3 point = ZELRandoms::RandomVector3(size.x, 0, size.y);
		points.push_back({point.x, point.z});
	}
	for (int pass = 0; pass < MAX_PASSES; pass++)
		if (!PointListPushApart(points, pushDistance)) break;
	return points;
}

bool ZELPoints::PointListPushApart(std::span<Vec2> points, float pushDistance) {
	bool moved = false;
	for (size_t i = 0; i < points.size(); i++)
		for (size_t j = i + 1; j < points.size(); j++) {
			const Vec2 offset = points[j] - points[i];
			if (SquaredLength(offset) >= pushDistance * pushDistance) continue;
			const float distance = Length(offset);
			const Vec2 direction = distance > 0 ? offset / distance : Vec2{1, 0}; // coincident points part along x
			points[j] += direction * (pushDistance - distance);
			points[i] -= direction * (pushDistance - distance);
			moved = true;
		}
	return moved;
}

std::vector<Vec3> ZELSpiral::CreateSpiral(int count, float segments, float height) {
	std::vector<Vec3> points(std::max(count, 2));
	const float turn = segments == 0 ? 0 : 360 / segments;
	const float rise = height / float(points.size() - 1);
	for (size_t i = 0; i < points.size(); i++) {
		const float angle = float(i) * turn * DEG_TO_RAD;
		points[i] = {Cos(angle), -height / 2 + float(i) * rise, Sin(angle)};
	}
	return points;
}

std::vector<Vec3> ZELSpiral::CreateSphere(int count, float poleGap) {
	constexpr float GOLDEN_ANGLE = 2.3999631f; // radians
	std::vector<Vec3> points;
	for (int i = 0; i < count; i++) {
		const float step = 2 / float(count), y = float(i) * step - 1 + step / 2;
		if (std::abs(y) > 1 - poleGap) continue;
		const float radius = Sqrt(1 - y * y), angle = float(i) * GOLDEN_ANGLE;
		points.push_back({radius * Cos(angle), y, radius * Sin(angle)});
	}
	return points;
}
