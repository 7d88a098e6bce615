/*
 * Steps along the helix from bottom to top by equal angles and rises.
 */
#include "math/ZELSpiral.h"

#include <algorithm>

std::vector<Vec3> ZELSpiral::CreateSpiral(int count, float segments, float height) {
	// With at least two points, the division below never meets zero.
	std::vector<Vec3> points(std::max(count, 2));
	const float turn = segments == 0 ? 0 : 360 / segments, rise = height / float(points.size() - 1);
	for (size_t i = 0; i < points.size(); i++) {
		const float angle = float(i) * turn * DEG_TO_RAD;
		points[i] = {Cos(angle), -height / 2 + float(i) * rise, Sin(angle)};
	}
	return points;
}
