#pragma once

#include "engine/base/Math.h"

#include <vector>

// Operations on lists of rim segments (pairs of points).
namespace VisualHelpers {
// Append the mirrored segments, keeping the winding direction around the path.
void MirrorLeftRight(std::vector<Vec2>& rims);
void MirrorTopBottom(std::vector<Vec2>& rims);
// Scales from the square -1..1 to the cross-section of new bits.
void ScaleRims2WorldDimension(std::vector<Vec2>& rims, Vec2 scale = {1, 1});
void ScaleSegments(std::vector<Vec2>& rims, float factor); // each about its midpoint
} // namespace VisualHelpers
