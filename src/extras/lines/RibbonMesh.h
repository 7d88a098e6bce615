#pragma once

#include "engine/base/Math.h"

#include <initializer_list>
#include <vector>

class Mesh;

// The vertex streams of a line that the vertex shader widens (Shaders/Ribbon). All vertices lie on the line itself.
class RibbonMesh {
public:
	// The directions that the shader miters: that of the vertex's segment, and of the one that it joins there.
	struct Joint {
		Vec3 dir, neighborDir;
	};

	void Clear();
	void Reserve(int vertexCount);
	int VertexCount() const { return int(positions_.size()); }

	void AddCenter(Vec3 position, const Joint& joint);
	// A vertex of the dark border, which the shader moves sideways by the signed distance `push`.
	void AddBorder(Vec3 position, float push, const Joint& joint);
	void AddTriangles(int firstVertex, std::initializer_list<int> offsets);

	// Replaces the mesh's geometry, but not its bounds.
	void Upload(Mesh& mesh) const;

private:
	void Add(Vec3 position, Vec3 uv, const Joint& joint);

	std::vector<Vec3> positions_;
	std::vector<Vec3> uvs_; // brightness, position in the profile, push
	std::vector<Vec3> dirs_, neighborDirs_;
	std::vector<int> indices_;
};
