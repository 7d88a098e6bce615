#pragma once

#include "engine/base/Math.h"

#include <vector>

namespace ZELSpiral {

// A helix of radius 1 around the y axis, from -height/2 to height/2, with `segments` points per turn.
std::vector<Vec3> CreateSpiral(int count, float segments, float height);

} // namespace ZELSpiral
