// Miter and normal directions at the corners of a polyline.
#pragma once

#include "math/collision/PointsAndLines.h"

namespace PointsAndLines {

// The corner's bisector, scaled to the length of the miter joint of a line of half width 1.
Vec2 CornerMiter(Vec2 prev, Vec2 corner, Vec2 next);
Vec2 CornerNormal(Vec2 prev, Vec2 corner, Vec2 next);

} // namespace PointsAndLines
