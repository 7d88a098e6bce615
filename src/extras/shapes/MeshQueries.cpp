#include "extras/shapes/MeshQueries.h"

#include <algorithm>

#include "shapes/ShapeCreator.h"

EdgeStripInfo GetStar(float radius, float innerRadius, int spikes, bool halfRotate) {
	EdgeStripInfo star = ShapeCreator::GetCircle(1, spikes * 2);
	for (size_t i = 0; i < star.Count(); i++) star.points[i] *= i % 2 ? innerRadius : radius;
	if (halfRotate) ShapeCreator::Rotate(star, 180 / float(spikes));
	return star;
}

std::vector<int> processNthFromCurrentSelection(const SelectionSetting& rule, const std::vector<int>& faces) {
	std::vector<int> picked;
	for (int i = 0; i < int(faces.size()); i++)
		if (rule.everyNth < 2 || (i - rule.startMod) % rule.everyNth == 0) picked.push_back(faces[i]);
	return picked;
}

std::vector<Vec3> createAllEdges2(const SuperMeshData& mesh) {
	std::vector<Vec3> edges;
	for (const SuperFace& face : mesh.faces)
		if (face.kind == SuperFace::Kind::Quad && face.BevelSegmentID >= 0)
			edges.insert(edges.end(), {mesh.At(face.vertices[0]), mesh.At(face.vertices[3])});
	return edges;
}

std::vector<Vec3> createAllEdges_HACK_RIMS(const SuperMeshData& mesh) {
	std::vector<Vec3> edges;
	for (const SuperFace& face : mesh.faces)
		if (face.VertexCount() > 0 && std::max(face.ExtrusionSegmentID, face.BevelSegmentID) >= 0)
			edges.insert(edges.end(), {mesh.At(face.vertices[0]), mesh.At(face.vertices[1])});
	return edges;
}

Vec4 getEdgeScales(const SuperMeshData& mesh, const SuperFace& quad) {
	const auto length = [&](int a, int b) {
		return 4 * Distance(mesh.At(quad.vertices[a]), mesh.At(quad.vertices[b]));
	};
	return {length(0, 3), length(0, 1), length(3, 2), length(1, 2)};
}
