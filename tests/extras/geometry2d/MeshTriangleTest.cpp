#include "extras/geometry2d/MeshTriangle.h"

#include <gtest/gtest.h>

TEST(MeshTriangleTest, EdgesAndNeighbors) {
	MeshTriangle triangle({0, 0}, {0, 1}, {1, 0});
	EXPECT_NEAR(triangle.RadiusSqr(), 5.0f / 9, 1e-5f);
	triangle.uv = {Vec2{0, 0}, Vec2{0, 2}, Vec2{4, 0}};
	EXPECT_TRUE(Near(triangle.UV4Coord({0.25f, 0.5f}), Vec2{1, 1}));

	std::vector<IntersectionInfo> hits;
	EXPECT_TRUE(triangle.GetLineIntersections({0.75f, -1}, {-0.25f, 1}, 7, 8, hits)) << "for either winding";
	ASSERT_EQ(hits.size(), 2u);
	EXPECT_EQ(hits[0].touchingTriangleEdgeIndex, 0);
	EXPECT_EQ(hits[1].touchingTriangleEdgeIndex, 2);
	EXPECT_FALSE(triangle.GetLineIntersections({0, -1}, {0, 2}, 0, 1, hits)) << "along a side";
	EXPECT_TRUE(hits.empty());
	EXPECT_TRUE(triangle.IsPointsFullyOutsideOfAnyEdge_FAST({-1, 0}, {-1, 1}));
	EXPECT_FALSE(triangle.IsPointsFullyOutsideOfAnyEdge_FAST({-1, 0.2f}, {1, 0.2f}));

	triangle.BevelExtrude(0.1f);
	EXPECT_TRUE(Near(triangle.Corner(0), Vec2{0.1f, 0.1f}));

	MeshTriangle a({0, 0}, {0, 1}, {1, 0}), b({1, 0}, {0, 1}, {1, 1});
	a.index = {0, 1, 2};
	b.index = {2, 1, 3};
	a.TryEdgeNeighbourConnection_FAST(b);
	EXPECT_EQ(a.neighbors[1], &b);
	EXPECT_EQ(b.neighbors[0], &a);
	b.index = {1, 2, 3}; // runs along the side in the same direction
	b.neighbors = a.neighbors = {};
	a.TryEdgeNeighbourConnection_FAST(b);
	EXPECT_EQ(a.neighbors[1], nullptr);
}
