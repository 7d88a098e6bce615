#pragma once

#include <span>

#include "geometry2d/EdgeStripInfo.h"

class FastMeshData;

namespace Boolean2D {
// Cuts what the outlines enclose out of a mesh that lies flat in x and y. They are the result of EdgeTools::MergeAll:
// areas in counter-clockwise outlines stay. Triangles that lose something become points; what is left of them is added
// at the end, with texture places and colours to match.
void DrillWith(FastMeshData& mesh, std::span<const EdgeStripInfo> finalLoopsMerged);
}
