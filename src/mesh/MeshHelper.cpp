#include "mesh/MeshHelper.h"

#include "mesh/MeshData.h"

#include <algorithm>

const Ref<Mesh>& MeshHelper::GetMesh() {
	if (mesh_ == nullptr) {
		mesh_ = New<Mesh>();
		freeOnClean_ = true;
	}
	return mesh_;
}

void MeshHelper::SetMesh(const Ref<Mesh>& mesh) {
	mesh_ = mesh;
	freeOnClean_ = false;
}

void MeshHelper::Clear() {
	if (freeOnClean_ && Alive(mesh_)) Destroy(*mesh_);
	mesh_ = nullptr;
}

void MeshHelper::SetFrom(const MeshData* data, int flags) {
	Mesh& mesh = *GetMesh();
	if (hasFlag(flags, UploadMesh | MarkUnreadable)) mesh.MarkUnreadable();
	if (!data) return;

	const auto used = [data](const auto& stream) {
		const size_t most = data->usedVertices > 0 ? size_t(data->usedVertices) : stream.size();
		return std::span(stream.data(), std::min(most, stream.size()));
	};
	// If a UV channel has several arrays, the one with the most components is used.
	const auto sendUVs = [&](int channel, const auto& two, const auto& three, const auto& four) {
		if (!four.empty())
			mesh.SetUvs(channel, used(four));
		else if (!three.empty())
			mesh.SetUvs(channel, used(three));
		else
			mesh.SetUvs(channel, used(two));
	};
	if (hasFlag(flags, Verts)) mesh.SetPositions(used(data->verts));
	if (hasFlag(flags, Normals)) mesh.SetNormals(used(data->norms));
	if (hasFlag(flags, Tangents)) mesh.SetTangents(used(data->tangs));
	if (hasFlag(flags, UVs)) sendUVs(0, data->uv1_2, data->uv1_3, data->uv1_4);
	if (hasFlag(flags, UVs2)) sendUVs(1, data->uv2_2, data->uv2_3, data->uv2_4);
	if (hasFlag(flags, Indices)) {
		mesh.SetSubMeshCount(data->materialCount());
		if (data->subIndices.size() > 1) {
			for (int i = 0; i < data->materialCount(); ++i) mesh.SetTriangles(data->subIndices[i], i);
		} else {
			mesh.SetTriangles(data->indices);
		}
	}
	if (hasFlag(flags, Weights)) mesh.SetBones(used(data->weights));
	if (hasFlag(flags, Poses)) mesh.SetBindPoses(data->bindPoses);
	if (hasFlag(flags, Bounds)) mesh.bounds = data->bounds;
	mesh.usedIndices = data->usedIndices;
}
