#include "extras/shapes/MeshQueries.h"

#include <gmock/gmock.h>

TEST(MeshQueriesTest, StarsSelectionsAndEdges) {
	const EdgeStripInfo star = GetStar(2, 0.5f, 5, false);
	ASSERT_EQ(star.Count(), 10u);
	EXPECT_NEAR(star.points[0].y, 2, 1e-5f);
	EXPECT_NEAR(Length(star.points[3]), 0.5f, 1e-5f);
	EXPECT_NEAR(GetStar(2, 0.5f, 4, true).points[0].x, std::sqrt(2.0f), 1e-5f);

	SelectionSetting rule;
	rule.everyNth = 2;
	rule.startMod = 1;
	EXPECT_THAT(processNthFromCurrentSelection(rule, {5, 6, 7, 8}), testing::ElementsAre(6, 8));

	SuperMeshData mesh;
	mesh.Verts.resize(4);
	mesh.Verts[1].Position = {0, 2, 0};
	mesh.Verts[2].Position = {1, 2, 0};
	mesh.Verts[3].Position = {1, 0, 0};
	SuperFace& quad = mesh.AddQuad(0, 1, 2, 3, SuperFace::Region::Bevel);
	quad.BevelSegmentID = 0;
	EXPECT_TRUE(Near(createAllEdges2(mesh).at(1), Vec3{1, 0, 0}));
	EXPECT_TRUE(Near(createAllEdges_HACK_RIMS(mesh).at(1), Vec3{0, 2, 0}));
	const Vec4 scales = getEdgeScales(mesh, mesh.faces[0]);
	EXPECT_EQ(scales.x, 4);
	EXPECT_EQ(scales.y, 8);
}
