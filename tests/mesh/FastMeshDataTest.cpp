#include "mesh/FastMeshData.h"

#include <gtest/gtest.h>

namespace {
FastMeshData Mesh(std::initializer_list<int> indices, int vertices) {
	FastMeshData mesh = FastMeshData::GetEmpty(3);
	for (int index : indices) mesh.finalIndices.Add(index);
	for (int i = 0; i < vertices; ++i) mesh.finalVerts.Add({float(i), 0, float(-i - 1)});
	return mesh;
}

std::vector<int> Indices(const FastMeshData& mesh) { return {mesh.finalIndices.begin(), mesh.finalIndices.end()}; }
} // namespace

TEST(FastMeshDataTest, AppendOffsetsTheIndices) {
	FastMeshData mesh = Mesh({}, 4);
	mesh.AppendFrom(Mesh({0, 1, 2}, 3));
	EXPECT_EQ(Indices(mesh), (std::vector{4, 5, 6}));
	EXPECT_EQ(mesh.finalVerts[mesh.finalIndices[2]].x, 2);
	mesh.AppendFrom(mesh);
	EXPECT_EQ(Indices(mesh), (std::vector{4, 5, 6, 11, 12, 13}));
	EXPECT_EQ(mesh.GetMaxZ(), -1);
}

TEST(FastMeshDataTest, HiddenAndUnusedTrianglesAreDegenerate) {
	FastMeshData mesh = Mesh({0, 1, 2, 4, 5, 6}, 7);
	mesh.HideTriangle(3);
	EXPECT_EQ(Indices(mesh), (std::vector{0, 1, 2, 4, 4, 4}));
	mesh.ClearAll();
	mesh.finalIndices.Add(7, 8, 9);
	mesh.Finish();
	for (int i = 3; i < mesh.finalIndices.Capacity(); ++i) EXPECT_EQ(mesh.finalIndices[i], 0);
}

TEST(FastMeshDataTest, ClampingDropsVerticesButKeepsIndices) {
	FastMeshData mesh = Mesh({0, 1, 2}, 5);
	mesh.finalUV2s.resize(2);
	mesh.ClampVertexCount(3);
	EXPECT_EQ(mesh.VertexCount(), 3);
	EXPECT_EQ(mesh.finalUV2s.size(), 2u);
	mesh.ClampVertexCount(0);
	EXPECT_FALSE(mesh.HasUV2());
	EXPECT_EQ(mesh.IndexCount(), 3);
	EXPECT_EQ(mesh.GetMaxZ(), 0);
}
