#pragma once

#include "engine/base/Math.h"

namespace LinesAndBoxes {

// Where a segment enters a box whose sides run along the axes. One that starts inside and leaves misses; one that lies
// wholly inside hits the near face (smallest z) behind its start.
bool IsRayHitBoundingBox(Vec3 lineStart, Vec3 lineEnd, Vec3 minB, Vec3 maxB, Vec3& outHit, float& outDistance);

// How far along `dir` the endless line enters the box; negative from inside.
bool distance(Vec3 origin, Vec3 dir, Vec3 minB, Vec3 maxB, float& distance);

}
