/*
 * Builds six inward-facing planes from a camera pose and sorts points, spheres and boxes against
 * them. Update must run first, as the tests read only the stored planes. The shape tests share
 * Classify and differ just in how far the shape reaches along a plane's normal.
 */
#include "math/collision/CullingFrustum.h"

#include <algorithm>
#include <cmath>
#include <span>

using IntersectionType = CullingFrustum::IntersectionType;

std::array<Vec3, 8> CullingFrustum::calculateFrustumCornersPerspective(Vec3 position, Quat orientation, float fov,
																	   float nearClipPlane, float farClipPlane,
																	   float aspect) {
	// Half the view's height and width at distance 1: 90 degrees and aspect 2 give y = 1, x = 2.
	// As z is 1, scaling by a clip distance lands exactly on that plane.
	const float y = Tan(fov * 0.5f * DEG_TO_RAD), x = y * aspect;
	const Vec3 directions[] = {{-x, -y, 1}, {-x, y, 1}, {x, y, 1}, {x, -y, 1}};
	std::array<Vec3, 8> corners;
	for (int i = 0; i < 4; i++) {
		corners[i] = position + orientation * (directions[i] * farClipPlane);
		corners[i + 4] = position + orientation * (directions[i] * nearClipPlane);
	}
	return corners;
}

void CullingFrustum::Update(Vec3 position, Quat orientation, float fov, float nearClipPlane, float farClipPlane,
							float aspect) {
	const auto c = calculateFrustumCornersPerspective(position, orientation, fov, nearClipPlane, farClipPlane, aspect);
	const Vec3 forward = orientation * Vec3::Forward;
	// Each side plane takes one near and two far corners, so it stays defined at a near distance
	// of 0, where the near corners coincide.
	_planes = {Plane::FromPoints(c[4], c[1], c[0]),
			   Plane::FromPoints(c[6], c[3], c[2]),
			   Plane::FromPoints(c[7], c[0], c[3]),
			   Plane::FromPoints(c[5], c[2], c[1]),
			   Plane::FromPoint(forward, position + forward * nearClipPlane),
			   Plane::FromPoint(-forward, position + forward * farClipPlane)};
	initialized = true;
}

bool CullingFrustum::ContainsPoint(Vec3 worldPos) const {
	return std::none_of(_planes.begin(), _planes.end(),
						[&](const Plane& plane) { return plane.Distance(worldPos) < 0; });
}

// `reach` gives the shape's extent from its center along a direction.
template<class Reach>
static IntersectionType Classify(std::span<const Plane, 6> planes, Vec3 center, float padding, Reach reach) {
	bool cut = false;
	for (const Plane& plane : planes) {
		const float distance = plane.Distance(center);
		const float radius = reach(plane.normal);
		// Padding delays only this verdict: with radius 1 and padding 0.5, a center at -1.2 still
		// intersects, one at -1.6 is disjoint.
		if (distance + radius < -padding) return IntersectionType::Disjoint;
		// No return yet, as a later plane may still prove the shape disjoint.
		cut |= distance <= radius;
	}
	return cut ? IntersectionType::Intersects : IntersectionType::Contains;
}

IntersectionType CullingFrustum::GetSphereIntersection(Vec3 center, float radius, float frustumPadding) const {
	return Classify(_planes, center, frustumPadding, [&](Vec3) { return radius; });
}

IntersectionType CullingFrustum::GetBoxIntersection(const Bounds& box, float frustumPadding) const {
	return GetOrientedBoxIntersection(box, Vec3::Right, Vec3::Up, Vec3::Forward, frustumPadding);
}

IntersectionType CullingFrustum::GetOrientedBoxIntersection(const Bounds& box, Vec3 right, Vec3 up, Vec3 forward,
															float frustumPadding) const {
	// Sums the half sizes projected on the normal, so the axes must be unit vectors. The center is
	// used as given, not rotated.
	return Classify(_planes, box.center, frustumPadding, [&](Vec3 normal) {
		return box.extents.x * std::abs(Dot(normal, right)) + box.extents.y * std::abs(Dot(normal, up)) +
			   box.extents.z * std::abs(Dot(normal, forward));
	});
}
