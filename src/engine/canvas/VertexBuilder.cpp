#include "engine/canvas/VertexBuilder.h"

#include "engine/base/PerApp.h"
#include "engine/render/Mesh.h"

#include <algorithm>

void VertexBuilder::Clear() {
	vertices.clear();
	indices.clear();
}

void VertexBuilder::AddTriangle(int a, int b, int c) {
	indices.push_back(a);
	indices.push_back(b);
	indices.push_back(c);
}

void VertexBuilder::AddQuad(Rect rect, Rect uv, Color32 color) {
	const int first = int(vertices.size());
	for (const Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
		UIVertex& vertex = vertices.emplace_back();
		vertex.position = {rect.x + rect.w * corner.x, rect.y + rect.h * corner.y, 0};
		vertex.uv0 = {uv.x + uv.w * corner.x, uv.y + uv.h * corner.y};
		vertex.color = color;
	}
	AddTriangle(first, first + 1, first + 2);
	AddTriangle(first + 2, first + 3, first);
}

void VertexBuilder::CopyTriangles(std::vector<UIVertex>& triangleList) const {
	triangleList.clear();
	for (const int index : indices) triangleList.push_back(vertices[index]);
}

void VertexBuilder::SetTriangles(std::span<const UIVertex> triangleList) {
	vertices.assign(triangleList.begin(), triangleList.end());
	indices.resize(triangleList.size());
	for (size_t i = 0; i < indices.size(); i++) indices[i] = int(i);
}

void VertexBuilder::CopyTo(Mesh& mesh) const {
	// Scratch buffers for all graphics: a mesh takes each attribute as a separate array.
	struct Streams {
		std::vector<Vec3> positions, normals;
		std::vector<Vec4> tangents;
		std::vector<Color32> colors;
		std::vector<Vec2> uvs[4];
	};
	Streams& streams = PerApp<Streams>();
	const auto copy = [&](auto& stream, auto UIVertex::* attribute) {
		stream.resize(vertices.size());
		std::ranges::transform(vertices, stream.begin(), attribute);
		return std::span(std::as_const(stream));
	};
	mesh.SetPositions(copy(streams.positions, &UIVertex::position));
	mesh.SetNormals(copy(streams.normals, &UIVertex::normal));
	mesh.SetTangents(copy(streams.tangents, &UIVertex::tangent));
	mesh.SetColors(copy(streams.colors, &UIVertex::color));
	mesh.SetUvs(0, copy(streams.uvs[0], &UIVertex::uv0));
	mesh.SetUvs(1, copy(streams.uvs[1], &UIVertex::uv1));
	mesh.SetTriangles(indices);
}
