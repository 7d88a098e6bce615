#pragma once

#include "engine/base/Math.h"

namespace LinesAndBoxes {

// Where a segment enters an axis-aligned box. A segment that starts inside and leaves is a miss; one that lies wholly
// inside hits the minimum-z face behind its start.
bool IsRayHitBoundingBox(Vec3 lineStart, Vec3 lineEnd, Vec3 minB, Vec3 maxB, Vec3& outHit, float& outDistance);

// Slab test: the distance along `dir` at which the infinite line enters the box; negative from inside.
bool distance(Vec3 origin, Vec3 dir, Vec3 minB, Vec3 maxB, float& distance);

} // namespace LinesAndBoxes
