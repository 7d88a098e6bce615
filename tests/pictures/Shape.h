// Builds the small meshes of the sheets, with the streams that each kind of surface reads.
#pragma once

#include "engine/render/Mesh.h"

#include <functional>
#include <vector>

struct Shape {
	struct Corner {
		Vec3 position;
		Vec2 uv{1, 0};
		Vec3 normal;
		Vec4 tangent, uv1, uv2, uv3;
	};
	std::vector<Corner> corners;
	std::vector<int> triangles;
	std::vector<uint8_t> bones;

	void Quad(const Corner& a, const Corner& b, const Corner& c, const Corner& d); // a b c and a c d
	// A band along z whose lower and upper edge are where `at(z)` says.
	void Strip(float from, float to, int rings, const std::function<std::pair<Vec3, Vec3>(float z)>& at);
	void Box(Vec3 half);      // faces with their own normals and uv of 0..1
	void BoxEdges(Vec3 half); // to be widened by `edge`
	void Edge(Vec3 from, Vec3 to);
	void Ring(float radius, float width, int sides); // a lit line around the z axis; uv1 points out of it
	void Capsule();                                  // with two bones, as beams are

	Ref<Mesh> Make() const;
	void FillIn(Mesh& mesh) const;
};
