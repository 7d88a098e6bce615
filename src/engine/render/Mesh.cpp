#include "engine/render/Mesh.h"

#include "engine/base/PerApp.h"

#include <algorithm>

namespace {
struct MeshCount {
	uint32_t last = 0;
};
} // namespace

Mesh::Mesh() : triangles_(1), serial_(++PerApp<MeshCount>().last) {}

void Mesh::OnEnd() { gpu_.Release(); }

void Mesh::Clear() {
	SetPositions({});
	SetNormals({});
	SetTangents({});
	SetColors(std::span<const Color32>());
	for (int channel = 0; channel < 4; channel++) SetUvs(channel, std::span<const Vec2>());
	SetBones({});
	bindPoses_.clear();
	triangles_.assign(1, {});
	bounds = {};
	usedIndices = 0;
	Changed(INDICES);
}

void Mesh::SetPositions(std::span<const Vec3> positions) {
	RequireAlive();
	positions_.assign(positions.begin(), positions.end());
	vertexCount_ = int(positions.size());
	Changed(POSITIONS);
}

void Mesh::SetNormals(std::span<const Vec3> normals) {
	RequireAlive();
	normals_.assign(normals.begin(), normals.end());
	Changed(NORMALS);
}

void Mesh::SetTangents(std::span<const Vec4> tangents) {
	RequireAlive();
	tangents_.assign(tangents.begin(), tangents.end());
	Changed(TANGENTS);
}

void Mesh::SetColors(std::span<const Color> colors) {
	RequireAlive();
	colors_.resize(colors.size());
	std::transform(colors.begin(), colors.end(), colors_.begin(), ToColor32);
	Changed(COLORS);
}

void Mesh::SetColors(std::span<const Color32> colors) {
	RequireAlive();
	colors_.assign(colors.begin(), colors.end());
	Changed(COLORS);
}

template<class Vector> void Mesh::StoreUvs(int channel, std::span<const Vector> uvs) {
	RequireAlive();
	UvChannel& to = uvs_.at(channel);
	to.size = sizeof(Vector) / sizeof(float);
	const float* first = uvs.empty() ? nullptr : &uvs.front().x;
	to.values.assign(first, first + uvs.size() * to.size);
	Changed(UVS + channel);
}
void Mesh::SetUvs(int channel, std::span<const Vec2> uvs) { StoreUvs(channel, uvs); }
void Mesh::SetUvs(int channel, std::span<const Vec3> uvs) { StoreUvs(channel, uvs); }
void Mesh::SetUvs(int channel, std::span<const Vec4> uvs) { StoreUvs(channel, uvs); }

template<class Vector> std::vector<Vector> Mesh::Uvs(int channel) const {
	const UvChannel& from = uvs_.at(channel);
	constexpr int SIZE = sizeof(Vector) / sizeof(float);
	std::vector<Vector> all(from.values.size() / from.size);
	for (size_t i = 0; i < all.size(); i++)
		std::copy_n(&from.values[i * from.size], std::min(SIZE, from.size), &all[i].x);
	return all;
}
template std::vector<Vec2> Mesh::Uvs(int) const;
template std::vector<Vec3> Mesh::Uvs(int) const;
template std::vector<Vec4> Mesh::Uvs(int) const;

void Mesh::SetBones(std::span<const uint8_t> bones) {
	RequireAlive();
	bones_.assign(bones.begin(), bones.end());
	Changed(BONES);
}

void Mesh::SetBindPoses(std::span<const Mat4> poses) {
	RequireAlive();
	bindPoses_.assign(poses.begin(), poses.end());
}

void Mesh::SetSubMeshCount(int count) {
	RequireAlive();
	triangles_.resize(std::max(count, 1));
	Changed(INDICES);
}

void Mesh::SetTriangles(std::span<const int> indices, int subMesh) {
	RequireAlive();
	std::vector<int>& to = triangles_.at(subMesh);
	if (!unreadable_ && std::equal(indices.begin(), indices.end(), to.begin(), to.end())) return;
	to.assign(indices.begin(), indices.end());
	Changed(INDICES);
}

const std::vector<int>& Mesh::Triangles(int subMesh) const { return triangles_.at(subMesh); }

void Mesh::ComputeBounds() {
	if (positions_.empty()) {
		bounds = {};
		return;
	}
	Vec3 low = positions_.front(), high = low;
	for (Vec3 p : positions_) {
		low = Min(low, p);
		high = Max(high, p);
	}
	bounds = Bounds::FromMinMax(low, high);
}

void Mesh::MarkUnreadable() {
	RequireAlive();
	unreadable_ = true;
}
