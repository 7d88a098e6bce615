#include "mesh/LaserEdgeMesh.h"

#include <algorithm>

FastMeshData Bake_LaserEdgeMesh::InitFromEdges(std::span<const Vec3> segments, float lineExtraLength) {
	const float capLength = std::max(lineExtraLength, 1e-4f);
	FastMeshData mesh = FastMeshData::GetEmpty(int(segments.size()) * 3);
	for (size_t i = 0; i + 1 < segments.size(); i += 2) {
		const Vec3 edge = segments[i + 1] - segments[i];
		const Vec3 direction = Normalized(edge);
		const int start = mesh.VertexCount();
		for (const int index : {0, 1, 2, 2, 1, 3}) mesh.finalIndices.Add(start + index);
		for (const int end : {-1, 1})
			for (const float side : {-1.0f, 1.0f}) {
				mesh.finalVerts.Add(segments[end < 0 ? i : i + 1] + direction * (capLength * end));
				mesh.finalUVs.Add({1, end * (0.5f * Length(edge) / capLength + 1)});
				mesh.finalUV2s.push_back({direction.x, direction.y, direction.z, side});
			}
	}
	return mesh;
}
