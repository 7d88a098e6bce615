#include "mesh/EdgeMesh.h"
#include "mesh/MeshData.h"

#include <gtest/gtest.h>

namespace {
CountedRef<EdgeMesh> Outline(std::vector<Vec2> points) { return EdgeMesh::NewEdgeMesh_ClearRims(points); }

MeshData Quad(float z) {
	MeshData mesh;
	mesh.verts = {{0, 0, 0}, {4, 0, 0}, {4, 2, 0}, {0, 2, 0}, {0, 0, z}};
	mesh.indices = {0, 1, 2, 0, 2, 3, 4, 0, 1};
	return mesh;
}
} // namespace

TEST(EdgeMeshTest, SegmentsChainIntoLoopsAndStrips) {
	const auto triangle = Outline({{0, 0}, {1, 0}, {1, 1}, {0, 0}, {1 + 1e-6f, 0}, {1, 1}});
	ASSERT_EQ(triangle->ContinuousStrips().size(), 1u);
	EXPECT_TRUE(triangle->ContinuousStrips()[0].isLooped);
	EXPECT_EQ(triangle->ContinuousStrips()[0].points.size(), 3u);

	const auto apart = Outline({{0, 0}, {1, 0}, {2, 0}, {3, 0}});
	ASSERT_EQ(apart->ContinuousStrips().size(), 2u);
	EXPECT_FALSE(apart->ContinuousStrips()[1].isLooped);

	const auto inFront = Outline({{1, 0}, {2, 0}, {0, 0}, {1, 0}});
	ASSERT_EQ(inFront->ContinuousStrips().size(), 1u);
	const auto& points = inFront->ContinuousStrips()[0].points;
	ASSERT_EQ(points.size(), 3u);
	for (int i = 0; i < 3; ++i) EXPECT_EQ(points[i].x, float(i));
}

TEST(EdgeMeshTest, TakesTheFlatEdgesOfAMesh) {
	MeshData mesh = Quad(5);
	const auto outline = EdgeMesh::NewEdgeMesh(&mesh);
	EXPECT_EQ(outline->RimEdgeCount(), 7); // four sides, the shared diagonal from both triangles, one side again
	EXPECT_EQ(outline->meshAspect, 2);
	EXPECT_TRUE(Same(outline->Rim()[0], Vec2{0, 0}));

	mesh = Quad(-5);
	EXPECT_TRUE(Same(EdgeMesh::NewEdgeMesh(&mesh)->Rim()[0], Vec2{4, 0}));
}

TEST(EdgeMeshTest, AReusedOutlineDropsItsOldStrips) {
	Outline({{0, 0}, {1, 0}, {5, 5}, {6, 6}})->ContinuousStrips();
	const auto next = Outline({{0, 0}, {1, 0}});
	EXPECT_EQ(next->ContinuousStrips().size(), 1u);
	next->rimSet(std::vector<Vec2>{{0, 0}, {1, 0}, {5, 5}, {6, 6}});
	EXPECT_EQ(next->ContinuousStrips().size(), 2u);
	EXPECT_EQ(EdgeMesh::NewEdgeMesh(nullptr)->RimEdgeCount(), 0);
}
