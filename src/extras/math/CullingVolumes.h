// View volumes (frustums, cones and cylinders) and plane tests for culling.
#pragma once

#include "math/collision/PlanesAndBoxes.h"

#include <array>

class Camera;

struct FrustumSimple {
	std::array<Vec3, 8> corners; // in the order of CullingFrustum

	FrustumSimple(Vec3 position = {}, Quat orientation = {}, float fov = 45, float nearClipPlane = 0.1f,
				  float farClipPlane = 10, float aspect = 1);
	Vec3 operator[](int index) const { return corners[index >= 1 && index <= 7 ? index : 0]; }
};

// The corners of an orthographic camera's view volume, in the same order.
std::array<Vec3, 8> calculateFrustumCornersOrthographic(const Camera& camera);

struct CullingCone {
	bool initialized = false;
	float nearDistance = 0, farDistance = 0, spreadAngle = 0;
	Vec3 lastPos, leftVector, rightVector; // edge directions in world space
	Quat lastRot;

	void Update(Vec3 position, Quat orientation, float _spreadAngle, float _nearClipPlane, float _farClipPlane);
};

struct CullingCylinder {
	bool initialized = false;
	float nearDistance = 0;
	float farDistance = 0;
	float downPitch = 0;
	float upPitch = 0;
	float spreadAngle = 0;
	Vec3 lastPos, topVector, downVector, leftVector, rightVector; // edge directions in local space
	Quat lastRot;

	void Update(Vec3 position, Quat orientation, float _downAngle, float _upAngle, float _spreadAngle,
				float _nearClipPlane, float _farClipPlane);
};

namespace PlanesAndBoxes {

// A box with half size `extents` against a plane at `planeDistanceInv` from its center.
PlaneResult testPlaneAABB_fast(Vec3 normal, float planeDistanceInv, Vec3 extents);
PlaneResult testPlaneAABB2(Vec3 normal, float planeDistanceInv, Vec3 extents, float padding);

} // namespace PlanesAndBoxes

namespace ZELSpace {

// The corners of a camera's near and far planes, counter-clockwise from bottom left.
void CalcFrustumCorners(const Camera& cam, std::array<Vec3, 4>& nearCorners, std::array<Vec3, 4>& farCorners);
Bounds CalcFrustumBounds(const Camera& cam);

} // namespace ZELSpace
