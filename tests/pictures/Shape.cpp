/*
 * Builds small meshes by appending vertices and triangle indices to growing lists, which are then
 * copied into an engine mesh. The builders offset their indices by the vertices already present,
 * so several calls add up to one shape. The capsule is the exception: the triangles between its
 * halves use fixed indices, so it needs an empty shape. Make creates a mesh and has FillIn split
 * the vertices into one stream for each field; neither changes the shape.
 */
#include "pictures/Shape.h"

#include "mesh/LaserEdgeMesh.h"

#include <array>

void Shape::Quad(const Vertex& a, const Vertex& b, const Vertex& c, const Vertex& d) {
	const int first = int(vertices.size());
	vertices.insert(vertices.end(), {a, b, c, d});
	for (int i : {0, 1, 2, 0, 2, 3}) triangles.push_back(first + i);
}

// Adds `rings` + 1 pairs of vertices. The triangles of a pair reach ahead to the next one, so the
// last pair gets none: 2 rings give 6 vertices and 4 triangles. `rings` is a divisor and has to be
// at least 1.
void Shape::Strip(float from, float to, int rings, const std::function<std::pair<Vec3, Vec3>(float z)>& at) {
	for (int ring = 0; ring <= rings; ring++) {
		const auto [low, high] = at(from + (to - from) * float(ring) / float(rings));
		const int first = int(vertices.size());
		vertices.push_back({.position = low, .uv = {1, 0}});
		vertices.push_back({.position = high, .uv = {1, 1}});
		if (ring < rings)
			for (int i : {0, 1, 2, 1, 3, 2}) triangles.push_back(first + i);
	}
}

// Bits 0, 1 and 2 of `i` choose the positive side of x, y and z: corner 5 is (x, -y, z).
static Vec3 BoxCorner(Vec3 half, int i) {
	return {i & 1 ? half.x : -half.x, i & 2 ? half.y : -half.y, i & 4 ? half.z : -half.z};
}

void Shape::Box(Vec3 half) {
	// The corners run so that the cross product below points out of the box; a reversed face would
	// get an inward normal.
	static constexpr int FACES[6][4] = {{0, 2, 3, 1}, {5, 7, 6, 4}, {4, 6, 2, 0},
										{1, 3, 7, 5}, {2, 6, 7, 3}, {4, 0, 1, 5}};
	static constexpr Vec2 UVS[4] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
	for (const auto& face : FACES) {
		Vertex quad[4];
		for (int i = 0; i < 4; i++) quad[i] = {.position = BoxCorner(half, face[i]), .uv = UVS[i], .uv1 = {0, 0, 0, 1}};
		const Vec3 normal = Normalized(Cross(quad[1].position - quad[0].position, quad[2].position - quad[0].position));
		for (Vertex& vertex : quad) vertex.normal = normal;
		Quad(quad[0], quad[1], quad[2], quad[3]);
	}
}

void Shape::BoxEdges(Vec3 half) {
	// Each edge is added once, from the end whose bit is clear: corner 0 starts three edges and
	// corner 7 none, twelve in all.
	for (int i = 0; i < 8; i++)
		for (int axis : {1, 2, 4})
			if (!(i & axis)) Edge(BoxCorner(half, i), BoxCorner(half, i | axis));
}

void Shape::Edge(Vec3 a, Vec3 b) {
	const FastMeshData line = Bake_LaserEdgeMesh::InitFromEdges(std::array{a, b}, 0.1f);
	const int first = int(vertices.size());
	for (int i = 0; i < line.VertexCount(); i++)
		vertices.push_back({.position = line.finalVerts[i], .uv = line.finalUVs[i], .uv1 = line.finalUV2s[i]});
	for (int i = 0; i < line.IndexCount(); i++) triangles.push_back(first + line.finalIndices[i]);
}

void Shape::Ring(float radius, float width, int sides) {
	const auto at = [&](int side, float out, float v) {
		const float angle = 6.2831855f * float(side) / float(sides);
		const Vec3 away{Sin(angle), Cos(angle), 0};
		return Vertex{.position = away * (radius + out), .uv = {1, v}, .uv1 = {away.x * out, away.y * out, 0, 0}};
	};
	for (int side = 0; side < sides; side++) {
		// The two quads of a side share the line at `radius`, where v is 1, and reach v = 0 at
		// `width` outside and inside it.
		Quad(at(side, 0, 1), at(side + 1, 0, 1), at(side + 1, width, 0), at(side, width, 0));
		Quad(at(side, 0, 1), at(side + 1, 0, 1), at(side + 1, -width, 0), at(side, -width, 0));
	}
}

void Shape::Capsule() {
	constexpr int RIM = 9;
	for (int half = 0; half < 2; half++) {
		const int center = int(vertices.size());
		vertices.push_back({.uv = {1, 1}});
		for (int i = 0; i < RIM; i++) {
			const float angle = 3.1415927f * (float(half) + float(i) / (RIM - 1));
			vertices.push_back({.position = {0, Cos(angle), -Sin(angle)}});
			if (i > 0)
				for (int vertex : {0, i, i + 1}) triangles.push_back(center + vertex);
		}
		bones.insert(bones.end(), RIM + 1, uint8_t(half));
	}
	// Joins the halves: 0 and 10 are their centers, 1 and 19 meet at the top, 9 and 11 at the
	// bottom. These triangles have no area until the bones move apart. The numbers hold only for a
	// RIM of 9.
	for (int i : {0, 10, 1, 1, 10, 19, 0, 9, 10, 9, 11, 10}) triangles.push_back(i);
}

Ref<Mesh> Shape::Make() const {
	Ref<Mesh> mesh = New<Mesh>();
	FillIn(*mesh);
	return mesh;
}

void Shape::FillIn(Mesh& mesh) const {
	const auto all = [&]<class V>(V Vertex::* stream) {
		std::vector<V> values;
		for (const Vertex& vertex : vertices) values.push_back(vertex.*stream);
		return values;
	};
	mesh.SetPositions(all(&Vertex::position));
	// The span views a temporary vector that lives only until the end of this statement.
	mesh.SetUvs(0, std::span<const Vec2>(all(&Vertex::uv)));
	mesh.SetNormals(all(&Vertex::normal));
	mesh.SetTangents(all(&Vertex::tangent));
	mesh.SetUvs(1, std::span<const Vec4>(all(&Vertex::uv1)));
	mesh.SetUvs(2, std::span<const Vec4>(all(&Vertex::uv2)));
	mesh.SetUvs(3, std::span<const Vec4>(all(&Vertex::uv3)));
	mesh.SetBones(bones);
	mesh.SetTriangles(triangles);
}
