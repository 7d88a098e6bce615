#pragma once

#include <vector>

#include "geometry2d/EdgeStripInfo.h"
#include "shapes/SuperMeshData.h"

// Outlines, selections and edges of bodies that nothing in the game asks for yet.

// Twice as many corners as spikes, the first one up or, with halfRotate, half a spike further.
EdgeStripInfo GetStar(float radius, float innerRadius, int spikes, bool halfRotate);

// Of the faces picked so far those that a rule's everyNth and startMod leave.
std::vector<int> processNthFromCurrentSelection(const SelectionSetting& rule, const std::vector<int>& faces);

// Edges as pairs of points: along the bevels' inner border, and across bevels and sides.
std::vector<Vec3> createAllEdges2(const SuperMeshData& mesh);
std::vector<Vec3> createAllEdges_HACK_RIMS(const SuperMeshData& mesh);

// Four times the lengths of a quad's sides: from its first corner to the last and the second, and those opposite.
Vec4 getEdgeScales(const SuperMeshData& mesh, const SuperFace& quad);
