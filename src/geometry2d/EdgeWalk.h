// The step below the booleans: two outlines are followed from crossing to crossing, changing over at each, until the
// way closes. Outlines that touch without a clean crossing are decided with the second one drawn in, swollen or shifted
// by 0.001, so results may differ by that much from the exact ones.
#pragma once

#include "geometry2d/EdgeStripInfo.h"

enum class ConnectionResult { None, OtherIsInside, Intersects, Inversed, Failed };
enum class WalkMode { Union, Difference, Overlap };

// Both outlines are clockwise. For outlines that cross, fills `result` with the outlines of what the mode asks: all of
// them clockwise, but for the gaps of a union.
ConnectionResult Walk(const EdgeStripInfo& loner, const EdgeStripInfo& other, WalkMode mode,
					  std::vector<EdgeStripInfo>& result);
