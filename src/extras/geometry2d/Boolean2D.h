#pragma once

#include <span>

#include "geometry2d/EdgeStripInfo.h"

class FastMeshData;

namespace Boolean2D {
// Cuts outlines, as merged by EdgeTools::MergeAll, out of a mesh that is flat in x and y. Clockwise outlines drill
// holes; a counter-clockwise one keeps the part of a crossed triangle that it encloses. A cut triangle becomes
// degenerate, and its remains are appended with interpolated UVs and colours.
void DrillWith(FastMeshData& mesh, std::span<const EdgeStripInfo> finalLoopsMerged);
}
