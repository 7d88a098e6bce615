// Per-vertex queries on an outline.
#pragma once

#include "geometry2d/EdgeStripInfo.h"

namespace EdgeLoopToolsExtensions {

inline Vec2 GetIncomingVector(const EdgeStripInfo& loop, int i) { return loop.GetAt(i) - loop.GetAt(i - 1); }
inline Vec2 GetOutgoingVector(const EdgeStripInfo& loop, int i) { return loop.GetAt(i + 1) - loop.GetAt(i); }
float GetCornerAngle(const EdgeStripInfo& loop, int i); // radians; 0 for a straight corner

// Inserts into a list sorted by bounding-box area, after any of equal area.
void sortedAdditionalHit(EdgeStripInfo additional, std::vector<EdgeStripInfo>& sorted);

} // namespace EdgeLoopToolsExtensions
