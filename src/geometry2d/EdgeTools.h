// Unites, cuts and intersects closed outlines. The parts of a result are clockwise; only the gaps that a union encloses
// are counter-clockwise. Outlines that merely touch are told apart by a hair's breadth (see EdgeWalk.h).
#pragma once

#include <span>

#include "geometry2d/EdgeStripInfo.h"

enum class BooleanMode { Merge, Drill, Common };

namespace EdgeTools {
// One outline for each body that the loops cover together, and one for each gap in it.
bool MergeAll(std::span<const EdgeStripInfo> loops, std::vector<EdgeStripInfo>& result);

// What the second loops do to the first: unite with them, cut them, or leave only what both cover. A driller that lies
// wholly inside its target cuts nothing, since an outline has no holes.
// False when two outlines could not be told apart; the result is then what `first` was.
bool MergeDualListWithMode(BooleanMode mode, std::span<const EdgeStripInfo> first,
						   std::span<const EdgeStripInfo> second, std::vector<EdgeStripInfo>& result);
}
