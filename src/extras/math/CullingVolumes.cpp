#include "extras/math/CullingVolumes.h"

#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "math/ExtensionsVectors.h"
#include "math/ZELVectors.h"
#include "math/collision/CullingFrustum.h"

FrustumSimple::FrustumSimple(Vec3 position, Quat orientation, float fov, float nearClipPlane, float farClipPlane,
							 float aspect)
	: corners(CullingFrustum::calculateFrustumCornersPerspective(position, orientation, fov, nearClipPlane,
																 farClipPlane, aspect)) {}

std::array<Vec3, 8> calculateFrustumCornersOrthographic(const Camera& camera) {
	const Vec3 right = camera.Owner().Right() * (camera.size * camera.Aspect());
	const Vec3 up = camera.Owner().Up() * camera.size;
	std::array<Vec3, 8> corners;
	for (int i = 0; i < 8; i++) {
		const float depth = i < 4 ? camera.farPlane : camera.nearPlane;
		const bool isTop = i % 4 == 1 || i % 4 == 2, isRight = i % 4 >= 2;
		corners[i] = camera.Owner().Position() + camera.Owner().Forward() * depth + (isTop ? up : -up) +
					 (isRight ? right : -right);
	}
	return corners;
}

void CullingCone::Update(Vec3 position, Quat orientation, float _spreadAngle, float _nearClipPlane,
						 float _farClipPlane) {
	*this = {true,
			 _nearClipPlane,
			 _farClipPlane,
			 _spreadAngle,
			 position,
			 orientation * ZELVectors::AngleToVectorXZ(-_spreadAngle),
			 orientation * ZELVectors::AngleToVectorXZ(_spreadAngle),
			 orientation};
}

void CullingCylinder::Update(Vec3 position, Quat orientation, float _downAngle, float _upAngle, float _spreadAngle,
							 float _nearClipPlane, float _farClipPlane) {
	*this = {true,
			 _nearClipPlane,
			 _farClipPlane,
			 _downAngle,
			 _upAngle,
			 _spreadAngle,
			 position,
			 ZELVectors::AngleToVectorYZ(_upAngle),
			 ZELVectors::AngleToVectorYZ(_downAngle),
			 ZELVectors::AngleToVectorXZ(-_spreadAngle),
			 ZELVectors::AngleToVectorXZ(_spreadAngle),
			 orientation};
}

namespace PlanesAndBoxes {

PlaneResult testPlaneAABB_fast(Vec3 normal, float planeDistanceInv, Vec3 extents) {
	const float reach = Dot(extents, ExtensionsVectors::Abs(normal));
	return reach < planeDistanceInv ? PlaneResult::Behind : PlaneResult::Front;
}

PlaneResult testPlaneAABB2(Vec3 normal, float planeDistanceInv, Vec3 extents, float padding) {
	const float reach = Dot(extents, ExtensionsVectors::Abs(normal));
	if (reach < planeDistanceInv - padding) return PlaneResult::Behind;
	return -reach <= planeDistanceInv ? PlaneResult::Intersect : PlaneResult::Front;
}

} // namespace PlanesAndBoxes

namespace ZELSpace {

void CalcFrustumCorners(const Camera& cam, std::array<Vec3, 4>& nearCorners, std::array<Vec3, 4>& farCorners) {
	const Vec2 view[] = {{0, 0}, {1, 0}, {1, 1}, {0, 1}};
	for (int i = 0; i < 4; i++) {
		nearCorners[i] = cam.FromViewport({view[i].x, view[i].y, cam.nearPlane});
		farCorners[i] = cam.FromViewport({view[i].x, view[i].y, cam.farPlane});
	}
}

Bounds CalcFrustumBounds(const Camera& cam) {
	std::array<Vec3, 4> nearCorners, farCorners;
	CalcFrustumCorners(cam, nearCorners, farCorners);
	Bounds bounds{nearCorners[0], {}};
	for (int i = 0; i < 4; i++) {
		bounds.Include(nearCorners[i]);
		bounds.Include(farCorners[i]);
	}
	return bounds;
}

} // namespace ZELSpace
