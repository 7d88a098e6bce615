#include "mesh/LaserEdgeMesh.h"

FastMeshData Bake_LaserEdgeMesh::InitFromEdges(std::span<const Vec3> segments, float lineExtraLength) {
	// Per edge: vertices 0 and 3 are its ends, 1, 2, 4 and 5 their sides, and 6 to 11 the tips of the two caps.
	constexpr int TRIANGLES[] = {0, 1, 2, 2, 3, 0, 0, 4, 5, 0, 3,  4, 0, 7,  8,  8,  1, 0,
								 6, 7, 0, 0, 5, 6, 3, 2, 9, 9, 10, 3, 3, 10, 11, 11, 4, 3};
	constexpr float SIDES[] = {0, 1, 1, 0, -1, -1, -1, 0, 1, 1, 0, -1};
	constexpr bool AT_END[] = {false, false, true, true, true, false, false, false, false, true, true, true};

	FastMeshData mesh = FastMeshData::GetEmpty(int(segments.size()) * 18);
	for (size_t i = 0; i + 1 < segments.size(); i += 2) {
		const Vec3 direction = Normalized(segments[i + 1] - segments[i]), tip = direction * lineExtraLength;
		const int start = mesh.VertexCount();
		for (int index : TRIANGLES) mesh.finalIndices.Add(start + index);
		for (int k = 0; k < 12; k++) {
			const Vec3 cap = k < 6 ? Vec3() : AT_END[k] ? tip : -tip;
			mesh.finalVerts.Add(segments[i + AT_END[k]] + cap);
			mesh.finalUVs.Add({1, k == 0 || k == 3 ? 1.0f : 0});
			mesh.finalUV2s.push_back({direction.x, direction.y, direction.z, SIDES[k]});
		}
	}
	return mesh;
}
