#pragma once

#include "engine/base/Math.h"

#include <vector>

// Lists of rim segments, as pairs of points.
namespace VisualHelpers {
// Appends the other half. Mirrored segments run around the path in the same sense as those that they mirror.
void MirrorLeftRight(std::vector<Vec2>& rims);
void MirrorTopBottom(std::vector<Vec2>& rims);
// From the square -1..1 to the tunnel that is being built.
void ScaleRims2WorldDimension(std::vector<Vec2>& rims, Vec2 scale = {1, 1});
void ScaleSegments(std::vector<Vec2>& rims, float factor); // each about its middle
}
