#pragma once

#include "engine/base/Math.h"

#include <array>

// A perspective view frustum. Enemies use it to test whether they see the player.
class CullingFrustum {
public:
	enum class IntersectionType { Intersects, Contains, Disjoint };

	bool initialized = false; // the tests are meaningless before the first Update

	// `fov` is the vertical angle in degrees.
	void Update(Vec3 position, Quat orientation, float fov, float nearClipPlane, float farClipPlane, float aspect);

	bool ContainsPoint(Vec3 worldPos) const;

	// A shape up to `frustumPadding` outside still counts as intersecting.
	IntersectionType GetSphereIntersection(Vec3 center, float radius, float frustumPadding) const;
	IntersectionType GetBoxIntersection(const Bounds& box, float frustumPadding) const;
	IntersectionType GetOrientedBoxIntersection(const Bounds& box, Vec3 right, Vec3 up, Vec3 forward,
												float frustumPadding) const;

	// Far plane, then near plane; each clockwise from bottom left.
	static std::array<Vec3, 8> calculateFrustumCornersPerspective(Vec3 position, Quat orientation, float fov,
																  float nearClipPlane, float farClipPlane,
																  float aspect);

private:
	std::array<Plane, 6> _planes; // left, right, bottom, top, near, far; normals point inwards
};
