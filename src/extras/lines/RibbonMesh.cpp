#include "extras/lines/RibbonMesh.h"

#include "engine/render/Mesh.h"

#include <algorithm>

void RibbonMesh::Clear() {
	for (auto* stream : {&positions_, &uvs_, &dirs_, &neighborDirs_}) stream->clear();
	indices_.clear();
}

void RibbonMesh::Reserve(int vertexCount) {
	const size_t count = std::max(vertexCount, 0);
	for (auto* stream : {&positions_, &uvs_, &dirs_, &neighborDirs_}) stream->reserve(count);
	indices_.reserve(2 * count);
}

void RibbonMesh::AddCenter(Vec3 position, const Joint& joint) { Add(position, {1, 1, 0}, joint); }
void RibbonMesh::AddBorder(Vec3 position, float push, const Joint& joint) { Add(position, {1, 0, push}, joint); }

void RibbonMesh::Add(Vec3 position, Vec3 uv, const Joint& joint) {
	positions_.push_back(position);
	uvs_.push_back(uv);
	dirs_.push_back(joint.dir);
	neighborDirs_.push_back(joint.neighborDir);
}

void RibbonMesh::AddTriangles(int firstVertex, std::initializer_list<int> offsets) {
	for (const int offset : offsets) indices_.push_back(firstVertex + offset);
}

void RibbonMesh::Upload(Mesh& mesh) const {
	mesh.SetTriangles({});
	mesh.SetPositions(positions_);
	mesh.SetUvs(0, uvs_);
	mesh.SetUvs(1, dirs_);
	mesh.SetUvs(2, neighborDirs_);
	mesh.SetTriangles(indices_);
}
