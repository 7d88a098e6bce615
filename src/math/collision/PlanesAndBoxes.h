#pragma once

#include "math/collision/OOBB_3D_Thin.h"

namespace PlanesAndBoxes {

enum class PlaneResult { Front, Intersect, Behind };

// Whether a rotated box, centered on its origin, is wholly behind a viewer. Never returns Intersect.
PlaneResult TestPlaneOOBB2(Vec3 lookWPos, Vec3 lookWDir, Vec3 targetWPos, Quat targetRot, const OOBB_3D_Thin& oobb);

// The same, but returns Intersect for a box that the viewer's plane cuts.
PlaneResult TestPlaneOOBB(Vec3 lookWPos, Vec3 lookWDir, Vec3 targetWPos, Quat targetRot, const OOBB_3D_Thin& oobb);
PlaneResult TestPlanesAABBInternalFast(Plane planeAlignedToOOBBSpace, const OOBB_3D_Thin& oobb);

} // namespace PlanesAndBoxes
