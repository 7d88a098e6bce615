// Builds the sheets' small meshes, with the vertex streams that each shader reads.
#pragma once

#include "engine/render/Mesh.h"

#include <functional>
#include <vector>

struct Shape {
	struct Vertex {
		Vec3 position;
		Vec2 uv{1, 0};
		Vec3 normal;
		Vec4 tangent, uv1, uv2, uv3;
	};
	std::vector<Vertex> vertices;
	std::vector<int> triangles;
	std::vector<uint8_t> bones;

	void Quad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d); // a b c and a c d
	// A strip along z; `at(z)` returns its lower and upper edge.
	void Strip(float from, float to, int rings, const std::function<std::pair<Vec3, Vec3>(float z)>& at);
	void Box(Vec3 half);      // faces with their own normals and uv of 0..1
	void BoxEdges(Vec3 half); // for the `edge` shader to widen
	void Edge(Vec3 from, Vec3 to);
	void Ring(float radius, float width, int sides); // a glowing line around the z axis; uv1 points outwards
	void Capsule();                                  // skinned to two bones, like a beam

	Ref<Mesh> Make() const;
	void FillIn(Mesh& mesh) const;
};
