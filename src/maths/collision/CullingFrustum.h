#pragma once

#include "engine/base/Math.h"

#include <array>
#include <span>

// What an eye sees: a pyramid without its tip. Enemies look for the player with it.
class CullingFrustum {
public:
	enum class IntersectionType { Intersects, Contains, Disjoint };

	bool initialized = false; // until the first Update the tests mean nothing

	// `fov` is the vertical angle in degrees.
	void Update(Vec3 position, Quat orientation, float fov, float nearClipPlane, float farClipPlane, float aspect);

	bool ContainsPoint(Vec3 worldPos) const;

	// Up to `frustumPadding` outside still counts as touching.
	IntersectionType GetSphereIntersection(Vec3 center, float radius, float frustumPadding) const;
	IntersectionType GetBoxIntersection(const Bounds& box, float frustumPadding) const;
	IntersectionType GetOrientedBoxIntersection(const Bounds& box, Vec3 right, Vec3 up, Vec3 forward,
												float frustumPadding) const;

	// Far, then near; each from bottom left clockwise.
	static std::array<Vec3, 8> calculateFrustumCornersPerspective(Vec3 position, Quat orientation, float fov,
																  float nearClipPlane, float farClipPlane,
																  float aspect);

private:
	std::array<Plane, 6> _planes; // left, right, bottom, top, near, far, looking inwards
};
