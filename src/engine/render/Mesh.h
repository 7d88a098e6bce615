#pragma once

#include "engine/base/Math.h"
#include "engine/objects/Object.h"
#include "engine/render/GpuNames.h"

#include <array>
#include <span>
#include <string>
#include <vector>

// An indexed triangle mesh. Front faces are clockwise. Setting an empty stream removes it; a stream that is shorter
// than the positions is ignored when drawing.
class Mesh : public Object, public Counted<Mesh> {
public:
	Mesh();

	std::string name;
	Bounds bounds;       // not computed automatically; a size of 0 disables frustum culling
	int usedIndices = 0; // how many indices of each sub-mesh are drawn; 0 = all

	void Clear();
	void SetPositions(std::span<const Vec3> positions);
	void SetNormals(std::span<const Vec3> normals);
	void SetTangents(std::span<const Vec4> tangents);
	void SetColors(std::span<const Color> colors);
	void SetColors(std::span<const Color32> colors);
	void SetUvs(int channel, std::span<const Vec2> uvs); // channels 0..3; replaces UVs of any size
	void SetUvs(int channel, std::span<const Vec3> uvs);
	void SetUvs(int channel, std::span<const Vec4> uvs);
	void SetBones(std::span<const uint8_t> bones); // one bone per vertex: 0 or 1
	void SetBindPoses(std::span<const Mat4> poses);
	void SetSubMeshCount(int count);
	void SetTriangles(std::span<const int> indices, int subMesh = 0);
	void ComputeBounds();
	// Frees the CPU copy after the upload; the getters then return empty streams.
	void MarkUnreadable();

	int VertexCount() const { return vertexCount_; }
	int SubMeshCount() const { return int(triangles_.size()); }
	const std::vector<Vec3>& Positions() const { return positions_; }
	const std::vector<Vec3>& Normals() const { return normals_; }
	const std::vector<Vec4>& Tangents() const { return tangents_; }
	const std::vector<Color32>& Colors() const { return colors_; }
	const std::vector<Mat4>& BindPoses() const { return bindPoses_; }
	template<class Vector> std::vector<Vector> Uvs(int channel) const; // missing components are 0
	const std::vector<int>& Triangles(int subMesh = 0) const;

	std::string Describe() const override { return "mesh \"" + name + "\""; }
	uint32_t SerialNumber() const { return serial_; } // in order of creation

protected:
	void OnEnd() override;

private:
	friend class GpuUploads;

	enum Stream { POSITIONS, NORMALS, TANGENTS, COLORS, UVS, BONES = UVS + 4, INDICES };
	static_assert(INDICES + 1 == GpuNames::MESH_STREAMS);
	struct UvChannel {
		int size = 2; // components
		std::vector<float> values;
	};
	void Changed(int stream) { changed_ |= 1u << stream; }
	template<class Vector> void StoreUvs(int channel, std::span<const Vector> uvs);

	int vertexCount_ = 0, uploadedCount_ = 0;
	std::vector<Vec3> positions_, normals_;
	std::vector<Vec4> tangents_;
	std::vector<Color32> colors_;
	std::array<UvChannel, 4> uvs_;
	std::vector<uint8_t> bones_;
	std::vector<Mat4> bindPoses_;
	std::vector<std::vector<int>> triangles_;

	uint32_t changed_ = 0; // one bit per stream that needs uploading
	bool unreadable_ = false;
	uint32_t serial_;
	GpuNames gpu_;
	std::vector<struct IndexRange> ranges_; // each sub-mesh's part of the index buffer
	int highestIndex_ = -1;
	bool wideIndices_ = false;
};

struct IndexRange {
	int first = 0, count = 0;
};
