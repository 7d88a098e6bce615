#pragma once

#include "maths/collision/OOBB_3D_Thin.h"

namespace PlanesAndBoxes {

enum class PlaneResult { Front, Intersect, Behind };

// Whether a turned box, which stands round its origin, has fallen behind a viewer: Behind or Front, never Intersect.
PlaneResult TestPlaneOOBB2(Vec3 lookWPos, Vec3 lookWDir, Vec3 targetWPos, Quat targetRot, const OOBB_3D_Thin& oobb);

// The same with a box that is cut by the viewer's plane told apart.
PlaneResult TestPlaneOOBB(Vec3 lookWPos, Vec3 lookWDir, Vec3 targetWPos, Quat targetRot, const OOBB_3D_Thin& oobb);
PlaneResult TestPlanesAABBInternalFast(Plane planeAlignedToOOBBSpace, const OOBB_3D_Thin& oobb);

}
