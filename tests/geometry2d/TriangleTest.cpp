#include <gtest/gtest.h>

#include "geometry2d/OuterEdgesFinder.h"
#include "geometry2d/Outlines.h"
#include "geometry2d/Raycast2D.h"
#include "geometry2d/Triangulate2D.h"

TEST(TriangulateTest, TrianglesFillTheOutline) {
	// Two rectangles that share a corner, and a square with a hole whose seam continues an edge.
	const std::vector<EdgeStripInfo> special = {
		EdgeStripInfo({{2, 3}, {2, 2}, {1, 2}, {1, 1}, {1, 0}, {0, 0}, {0, 2}, {1, 2}, {1, 3}}),
		EdgeStripInfo({{1, 3}, {1, 4}, {4, 4}, {4, 0}, {0, 0}, {0, 4}, {1, 4}, {1, 3}, {1, 1}, {3, 1}, {3, 3}})};
	for (int run = 0; run < 4000; run++) {
		const EdgeStripInfo outline = run < 2 ? special[run] : RandomLoop({{}, 3}, 3 + run % 60, 0.7f);
		std::vector<int> triangles;
		ASSERT_TRUE(Triangulate2D::Triangulate(outline.points, triangles));
		ASSERT_EQ(triangles.size(), (outline.points.size() - 2) * 3);
		double area = 0;
		for (size_t i = 0; i < triangles.size(); i += 3) {
			const double one = Area(EdgeStripInfo(
				{outline.points[triangles[i]], outline.points[triangles[i + 1]], outline.points[triangles[i + 2]]}));
			EXPECT_GE(one, 0);
			area += one;
		}
		EXPECT_NEAR(area, Area(outline), 1e-4);
	}
	std::vector<int> triangles;
	EXPECT_TRUE(Triangulate2D::Triangulate(Rectangle({0, 0}, {1, 1}).points, triangles));
	EXPECT_EQ(triangles, (std::vector{2, 3, 0, 0, 1, 2}));
	EdgeStripInfo reversed = Rectangle({0, 0}, {1, 1});
	reversed.Invert();
	EXPECT_FALSE(Triangulate2D::Triangulate(reversed.points, triangles));
	EXPECT_TRUE(triangles.empty());
}

TEST(OuterEdgesTest, BoundaryLoops) {
	using Borders = std::vector<std::vector<int>>;
	EXPECT_EQ(OuterEdgeLoops(std::vector{0, 1, 2, 0, 2, 3}), (Borders{{0, 1, 2, 3}}));
	EXPECT_EQ(OuterEdgeLoops(std::vector{0, 1, 2, 2, 3, 4}), (Borders{{0, 1, 2}, {2, 3, 4}}))
		<< "joined at a corner only";
	EXPECT_EQ(OuterEdgeLoops(std::vector{0, 1, 2, 2, 1, 0}), Borders{}) << "closed";
}

TEST(RaycastTest, SegmentsHitTheShapeInItsDepth) {
	Raycast2D caster;
	caster.AddTriangle({0, 0}, {0, 2}, {2, 0});
	EXPECT_TRUE(caster.IsHit({1, 1})) << "the border counts";
	EXPECT_FALSE(caster.IsHit({1.1f, 1.1f}));
	Vec3 hit;
	EXPECT_TRUE(caster.IsLineHit({0.5f, 0.5f, -1}, {0.5f, 0.5f, 1}, {-0.1f, 0.1f}, 0.1f, hit));
	EXPECT_FALSE(caster.IsLineHit({3, 0.5f, 0}, {3, 0.5f, 2}, {-0.1f, 0.1f}, 0.1f, hit));
	EXPECT_TRUE(caster.IsLineHit({3, 0.5f, 0}, {0, 0.5f, 0}, {-0.1f, 0.1f}, 0, hit)) << "a flat mesh";
	EXPECT_NEAR(hit.x, 1.5f, 0.02f);
	caster.RealignVerts({1, 0}, Quat(), 2);
	EXPECT_TRUE(caster.IsHit({-1.9f, 0.1f}));
}
