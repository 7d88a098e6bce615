/*
 * Compares a box's reach along the view direction with its center's distance from the viewer's
 * plane. Max serves as the half size, so the box must be centered on its origin.
 */
#include "math/collision/PlanesAndBoxes.h"

#include "math/ExtensionsVectors.h"

namespace PlanesAndBoxes {

PlaneResult TestPlaneOOBB2(Vec3 lookWPos, Vec3 lookWDir, Vec3 targetWPos, Quat targetRot, const OOBB_3D_Thin& oobb) {
	const float behind = Dot(lookWDir, lookWPos - targetWPos);
	const float reach = Dot(oobb.Max, ExtensionsVectors::Abs(Inverse(targetRot) * lookWDir));
	return reach < behind ? PlaneResult::Behind : PlaneResult::Front;
}

PlaneResult TestPlaneOOBB(Vec3 lookWPos, Vec3 lookWDir, Vec3 targetWPos, Quat targetRot, const OOBB_3D_Thin& oobb) {
	const Quat toBox = Inverse(targetRot);
	const Vec3 normal = Normalized(toBox * lookWDir);
	// In box space the center is the origin, so the plane's d is its signed distance. With a reach
	// of 1, d = -3 is behind, 0.5 intersects and 2 is in front.
	return TestPlanesAABBInternalFast(Plane::FromPoint(normal, toBox * (lookWPos - targetWPos)), oobb);
}

PlaneResult TestPlanesAABBInternalFast(Plane planeAlignedToOOBBSpace, const OOBB_3D_Thin& oobb) {
	const float reach = Dot(oobb.Max, ExtensionsVectors::Abs(planeAlignedToOOBBSpace.normal));
	if (reach < -planeAlignedToOOBBSpace.d) return PlaneResult::Behind;
	return planeAlignedToOOBBSpace.d <= reach ? PlaneResult::Intersect : PlaneResult::Front;
}

} // namespace PlanesAndBoxes
