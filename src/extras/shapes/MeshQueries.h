#pragma once

#include <vector>

#include "geometry2d/EdgeStripInfo.h"
#include "shapes/SuperMeshData.h"

// Outline, selection and edge queries that the game doesn't use.

// Two points per spike. The first spike points up; `halfRotate` turns the star by half a spike.
EdgeStripInfo GetStar(float radius, float innerRadius, int spikes, bool halfRotate);

// Filters a selection by the rule's everyNth and startMod.
std::vector<int> processNthFromCurrentSelection(const SelectionSetting& rule, const std::vector<int>& faces);

// Edges as point pairs: the inner border of the bevel, and the edges that run across bevels and sides.
std::vector<Vec3> createAllEdges2(const SuperMeshData& mesh);
std::vector<Vec3> createAllEdges_HACK_RIMS(const SuperMeshData& mesh);

// Four times the lengths of a quad's edges 0-3, 0-1, 3-2 and 1-2.
Vec4 getEdgeScales(const SuperMeshData& mesh, const SuperFace& quad);
