// Boolean operations on closed outlines: union, difference and intersection. Results are clockwise, except for the gaps
// that a union encloses. Outlines that only touch are resolved by a tiny offset (see EdgeWalk.h).
#pragma once

#include <span>

#include "geometry2d/EdgeStripInfo.h"

enum class BooleanMode { Merge, Drill, Common };

namespace EdgeTools {
// The union: one outline per connected shape and one per gap in it.
bool MergeAll(std::span<const EdgeStripInfo> loops, std::vector<EdgeStripInfo>& result);

// Merges, subtracts or intersects `second` with `first`. A driller wholly inside its target cuts nothing, since an
// outline has no holes. On failure returns false, and the result is a copy of `first`.
bool MergeDualListWithMode(BooleanMode mode, std::span<const EdgeStripInfo> first,
						   std::span<const EdgeStripInfo> second, std::vector<EdgeStripInfo>& result);
} // namespace EdgeTools
