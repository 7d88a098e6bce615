#include "extras/geometry2d/EdgeMeshTools.h"

#include "geometry2d/OuterEdgesFinder.h"

std::vector<EdgeStripInfo> EdgeMeshTools::NewFromMesh(std::span<const Vec3> verts, std::span<const int> triangles) {
	std::vector<EdgeStripInfo> outlines;
	for (const std::vector<int>& loop : OuterEdgeLoops(triangles)) {
		EdgeStripInfo& outline = outlines.emplace_back();
		for (int vertex : loop) outline.points.push_back({verts[vertex].x, verts[vertex].y});
	}
	return outlines;
}
