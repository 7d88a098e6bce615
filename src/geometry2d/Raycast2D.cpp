#include "geometry2d/Raycast2D.h"

#include <algorithm>

void Raycast2D::Add(const Raycast2D& other) {
	triangles_.insert(triangles_.end(), other.triangles_.begin(), other.triangles_.end());
}

void Raycast2D::RealignVerts(Vec2 offset, Quat rot, float scale) {
	for (Triangle2D& triangle : triangles_) triangle.RealignTriangle(offset, rot, scale);
}

bool Raycast2D::IsHit(Vec2 point) const {
	// Without a tolerance, rounding can put a point on a shared edge outside both triangles.
	constexpr float TOLERANCE = 1e-5f;
	return std::ranges::any_of(triangles_, [&](const Triangle2D& triangle) {
		Vec2 st;
		triangle.get2DPointOnTriangle(point, st);
		return st.x >= -TOLERANCE && st.y >= -TOLERANCE && st.x + st.y <= 1 + TOLERANCE;
	});
}

bool Raycast2D::IsLineHit(Vec3 localStart, Vec3 localEnd, Vec2 zMinMax, float smallestStep, Vec3& outHitLocal3D) const {
	constexpr float SHAPE_MINIMUM_SIZE_STEP = 0.2f;
	constexpr float SMALLEST_STEP = 0.01f; // a flat mesh would give a step of 0
	const float step = Clamp(smallestStep, SMALLEST_STEP, SHAPE_MINIMUM_SIZE_STEP);
	const int steps = std::max(2, ToInt(Distance(localStart, localEnd) / step) + 1);
	bool wasInside = false;
	for (int i = 0; i < steps; i++) {
		const Vec3 p = localStart + (localEnd - localStart) * (float(i) / float(steps - 1));
		const bool inside = p.z > zMinMax.x && p.z < zMinMax.y;
		if (wasInside && !inside) break;
		if (IsHit({p.x, p.y})) {
			outHitLocal3D = p;
			return true;
		}
		wasInside = inside;
	}
	outHitLocal3D = {};
	return false;
}
