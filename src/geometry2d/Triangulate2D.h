#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace Triangulate2D {
// Clips a clockwise outline into triangles that keep its direction, three numbers of its points each. False when
// nothing more could be clipped (the outline runs counter-clockwise or crosses itself); `triangles` then holds what was
// clipped.
bool Triangulate(std::span<const Vec2> outline, std::vector<int>& triangles);
}
