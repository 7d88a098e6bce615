#include "mesh/FastMeshData.h"

#include "core/containers/Arrays.h"

#include <algorithm>

FastMeshData FastMeshData::GetEmpty(int capacity) {
	FastMeshData data;
	data.SetCapacity(capacity);
	return data;
}

void FastMeshData::SetCapacity(int capacity) {
	finalIndices.EnsureCapacity(capacity);
	finalVerts.EnsureCapacity(capacity);
	finalUVs.EnsureCapacity(capacity);
	for (auto* stream : {&finalUV2s, &finalUV3s, &finalUV4s}) stream->reserve(capacity);
	finalColors.EnsureCapacity(capacity);
	finalNormals.EnsureCapacity(capacity);
}

void FastMeshData::ClearAll() {
	finalIndices.Clear();
	ClampVertexCount(0);
}

void FastMeshData::HideTriangle(int atIndice) {
	const int vertex = finalIndices[atIndice];
	finalIndices.At(atIndice + 1) = vertex;
	finalIndices.At(atIndice + 2) = vertex;
}

void FastMeshData::ClampVertexCount(int fromIndex) {
	fromIndex = std::max(fromIndex, 0);
	const auto clamp = [fromIndex](auto& stream) { stream.RemoveAllAfterIndex(std::min(fromIndex, stream.Count())); };
	clamp(finalVerts);
	clamp(finalUVs);
	clamp(finalColors);
	clamp(finalNormals);
	for (auto* stream : {&finalUV2s, &finalUV3s, &finalUV4s})
		stream->resize(std::min(stream->size(), size_t(fromIndex)));
}

void FastMeshData::FinishAndStripAll() {
	finalIndices.StripEndBuffer();
	finalVerts.StripEndBuffer();
	finalUVs.StripEndBuffer();
	for (auto* stream : {&finalUV2s, &finalUV3s, &finalUV4s}) stream->shrink_to_fit();
	finalColors.StripEndBuffer();
	finalNormals.StripEndBuffer();
}

void FastMeshData::AppendFrom(const FastMeshData& from) {
	const int offset = VertexCount();
	const int count = from.IndexCount(); // `from` may be this mesh
	for (int i = 0; i < count; ++i) finalIndices.Add(from.finalIndices[i] + offset);
	finalVerts.Append(from.finalVerts);
	finalUVs.Append(from.finalUVs);
	Arrays::ResizeArray_AppendTo(finalUV2s, from.finalUV2s);
	Arrays::ResizeArray_AppendTo(finalUV3s, from.finalUV3s);
	Arrays::ResizeArray_AppendTo(finalUV4s, from.finalUV4s);
	finalColors.Append(from.finalColors);
	finalNormals.Append(from.finalNormals);
}

float FastMeshData::GetMaxZ() const {
	if (VertexCount() == 0) return 0;
	return std::max_element(finalVerts.begin(), finalVerts.end(), [](Vec3 a, Vec3 b) { return a.z < b.z; })->z;
}

void Mesh_Helpers::ScaleUV(Vec2& uv, Vec2 flipUV) {
	uv = {flipUV.x * (uv.x - 0.5f) + 0.5f, flipUV.y * (uv.y - 0.5f) + 0.5f};
}
