#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace Triangulate2D {
// Ear-clips a clockwise outline into clockwise triangles, three point indices each. Returns false if it gets stuck (the
// outline is counter-clockwise or self-intersecting); `triangles` then holds the ears clipped so far.
bool Triangulate(std::span<const Vec2> outline, std::vector<int>& triangles);
} // namespace Triangulate2D
