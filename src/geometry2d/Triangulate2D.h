#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"

namespace Triangulate2D {
// Ear-clips a clockwise outline into clockwise triangles, three point indices each. The outline may return to one of
// its points, as at the seam of a full ring. Returns false if it gets stuck (the outline is counter-clockwise or
// crosses itself); `triangles` then holds the ears clipped so far.
bool Triangulate(std::span<const Vec2> outline, std::vector<int>& triangles);
} // namespace Triangulate2D
