#pragma once

#include "engine/base/Math.h"

#include <vector>

namespace ZELSpiral {

// Points around the y axis, one unit away from it, rising from -height/2 to height/2; `segments` of them to a turn.
std::vector<Vec3> CreateSpiral(int count, float segments, float height);

}
