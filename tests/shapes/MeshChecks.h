// Checks that a solid is watertight and faces outwards.
#pragma once

#include <cmath>
#include <gtest/gtest.h>
#include <map>
#include <tuple>

#include "engine/objects/SceneObject.h"
#include "engine/render/MeshFilter.h"
#include "mesh/FastMeshData.h"

inline std::tuple<int, int, int> Quantized(Vec3 p) {
	const auto round = [](float v) { return int(std::lround(v * 2000)); };
	return {round(p.x), round(p.y), round(p.z)};
}

// Counts the edges that no other triangle shares in the opposite direction.
inline int OpenEdges(const FastMeshData& mesh) {
	std::map<std::pair<std::tuple<int, int, int>, std::tuple<int, int, int>>, int> edges;
	for (int i = 0; i < mesh.IndexCount(); i += 3)
		for (int k = 0; k < 3; k++) {
			const auto from = Quantized(mesh.finalVerts[mesh.finalIndices[i + k]]);
			const auto to = Quantized(mesh.finalVerts[mesh.finalIndices[i + (k + 1) % 3]]);
			if (from == to) continue;
			edges[{from, to}]++;
			edges[{to, from}]--;
		}
	int open = 0;
	for (const auto& [edge, balance] : edges) open += balance > 0;
	return open;
}

inline double Volume(const FastMeshData& mesh) {
	double sum = 0;
	for (int i = 0; i < mesh.IndexCount(); i += 3) {
		const auto vertex = [&](int k) { return mesh.finalVerts[mesh.finalIndices[i + k]]; };
		sum += Dot(vertex(0), Cross(vertex(1), vertex(2))) / 6;
	}
	return sum;
}

// No vertex normal points away from its triangle's normal.
inline void ExpectOutwardNormals(const FastMeshData& mesh) {
	for (int i = 0; i < mesh.IndexCount(); i += 3) {
		const int a = mesh.finalIndices[i], b = mesh.finalIndices[i + 1], c = mesh.finalIndices[i + 2];
		const Vec3 normal = Cross(mesh.finalVerts[b] - mesh.finalVerts[a], mesh.finalVerts[c] - mesh.finalVerts[a]);
		for (int vertex : {a, b, c}) ASSERT_GE(Dot(normal, mesh.finalNormals[vertex]), -1e-4f);
	}
}

// The positions and triangles that a scene object renders.
inline FastMeshData MeshOf(const SceneObject& object) {
	const Mesh& mesh = *object.Find<MeshFilter>()->mesh;
	FastMeshData data;
	for (Vec3 p : mesh.Positions()) data.finalVerts.Add(p);
	for (int index : mesh.Triangles()) data.finalIndices.Add(index);
	return data;
}
