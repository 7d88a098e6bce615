// A mesh that grows vertex by vertex, used by the shape mesher, the polygon cutter and the UI shapes. Builders must add
// the same number of entries to every stream they use.
#pragma once

#include "core/containers/ArrayList2.h"
#include "engine/base/Math.h"

#include <vector>

class FastMeshData {
public:
	static FastMeshData GetEmpty(int capacity);

	int IndexCount() const { return finalIndices.Count(); }
	int VertexCount() const { return finalVerts.Count(); }
	bool HasUV2() const { return !finalUV2s.empty(); }

	void SetCapacity(int capacity);
	void AppendFrom(const FastMeshData& from);
	// Frees the unused capacity.
	void FinishAndStripAll();

	ArrayList2<int> finalIndices;
	ArrayList2<Vec3> finalVerts;
	ArrayList2<Vec2> finalUVs;
	std::vector<Vec4> finalUV2s, finalUV3s, finalUV4s; // second to fourth UV channel
	ArrayList2<Color32> finalColors;
	ArrayList2<Vec3> finalNormals;

	// --- Not called by the game

	static FastMeshData GetCloned(const FastMeshData& from) { return from; }

	int TriangleCount() const { return IndexCount() / 3; }
	bool HasUV1() const { return finalUVs.Count() > 0; }
	bool HasUV3() const { return !finalUV3s.empty(); }
	bool HasUV4() const { return !finalUV4s.empty(); }
	bool HasColors() const { return finalColors.Count() > 0; }
	bool HasNormals() const { return finalNormals.Count() > 0; }

	void ClearAll();
	// Makes the triangle that starts at this position in the index list degenerate.
	void HideTriangle(int atIndice);
	// Drops the vertices from this index on, leaving the index list alone.
	void ClampVertexCount(int fromIndex);
	// Fills the unused index capacity with degenerate triangles.
	void Finish() { finalIndices.FillUnusedBuffer(0); }

	float GetMaxZ() const; // 0 without vertices
};

namespace Mesh_Helpers {
// A flip of -1 mirrors that coordinate about 0.5.
void ScaleUV(Vec2& uv, Vec2 flipUV);
} // namespace Mesh_Helpers
