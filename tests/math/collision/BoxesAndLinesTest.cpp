#include <gtest/gtest.h>

#include "math/collision/OOBB_2D_Edges.h"
#include "math/collision/OOBB_3D_Thin.h"
#include "math/collision/PointsAndLines.h"
#include "math/random/RandomStates.h"

using namespace PointsAndLines;
using enum PointsAndLines::LineSegmentResult;

TEST(BoxesTest, TouchingBoxesOverlap) {
	const OOBB_2D_Edges box({0, 0}, {2, 1});
	EXPECT_FALSE(box.IsOutside(OOBB_2D_Thin({2, 0}, {3, 1})));
	EXPECT_TRUE(box.IsOutside(OOBB_2D_Thin({2.1f, 0}, {3, 1})));
	EXPECT_TRUE(box.IsInside(Vec2{2, 1}));
	Vec2 from, to;
	box.GetEdge(-1, from, to);
	EXPECT_TRUE(Same(from, Vec2{0, 1}) && Same(to, Vec2{0, 1}));
	EXPECT_TRUE(Same(OOBB_2D_Thin({-1, -1}, {1, 1}).CalcPositionMaxArea({-10, -5, 10, 5}, 1), Vec4{-8, -3, 8, 3}));
}

TEST(BoxesTest, FacesAndPlacementRange) {
	OOBB_3D_Thin box(Vec3{});
	box.Update_SLOW({2, 1, 2});
	EXPECT_EQ(box.Diameter(), 3);
	EXPECT_TRUE(Same(box.GetWHDByDirection(Direction::ToUp), Vec3{2, 2, 1}));
	const OOBB_3D_Thin::SurfaceInfo front = box.GetSurfaceVectors4Face(Direction::ToForward);
	EXPECT_TRUE(Same(front.levelVector, Vec3{0, 0, 2}) && Same(front.longVector, Vec3::Right));
	EXPECT_TRUE(Same(front.narrowVector, Vec3::Up));
	const Vec4 place = box.CalcPositionMaxArea_LB_RT({-10, -10, 10, 10}, Euler({0, 0, 90}), 0);
	EXPECT_NEAR(place.x, -9, 1e-5f); // rotated left, the box spans -1 to 0
	EXPECT_NEAR(place.w, 8, 1e-5f);
	EXPECT_EQ(box.CalcOptimalRayMarchCount({}, {10, 0, 0}), 10);
	box.Max.z = 1e-9f;
	EXPECT_EQ(box.CalcOptimalRayMarchCount({}, {10, 0, 0}), 1000);
	box.Max.z = 0;
	EXPECT_EQ(box.CalcOptimalRayMarchCount({}, {10, 0, 0}), 1);
}

TEST(PointsAndLinesTest, SegmentsCrossOnceAtACorner) {
	struct Case {
		Vec2 a, b, c, d;
		LineSegmentResult result;
	};
	const Case cases[] = {
		{{0, 0}, {2, 0}, {1, -1}, {1, 1}, SingleResult},  {{0, 0}, {1, 0}, {2, 0}, {3, 0}, DoesNotCross},
		{{0, 0}, {2, 0}, {1, 0}, {3, 0}, PerfectOverlap}, {{0, 0}, {2, 0}, {0, -1}, {0, 1}, DoesNotCross},
		{{0, 0}, {2, 0}, {2, -1}, {2, 1}, SingleResult},
	};
	for (const Case& c : cases) {
		Vec2 at;
		EXPECT_EQ(FindPoint4LineSegmentsIntersection_HACK(c.a, c.b, c.c, c.d, at), c.result);
	}
	EXPECT_TRUE(IsPointRightSideOfLine_HACK({1, -1}, {0, 0}, {1, 0}));
	EXPECT_TRUE(IsPointRightSideOfLine_HACK({3, 0}, {0, 0}, {1, 0}));
	EXPECT_FALSE(IsPointRightSideOfLine_HACK({1, 1}, {0, 0}, {1, 0}));
	EXPECT_FLOAT_EQ(PointDistance2Line_2D({3, 0}, {0, 0}, {1, 0}), 2);
	EXPECT_FLOAT_EQ(PointDistance2Line_2D({0.5f, 2}, {0, 0}, {1, 0}), 2);
}

TEST(PointsAndLinesTest, CornersAreOffset) {
	Vec2 corner;
	EXPECT_TRUE(CornerExtrude({0, 0}, {1, 0}, {1, 1}, 1, corner));
	EXPECT_TRUE(Near(corner, Vec2{0, 1}));
	EXPECT_TRUE(CornerExtrude({0, 0}, {1, 0}, {2, 0}, 0.5f, corner));
	EXPECT_TRUE(Near(corner, Vec2{1, 0.5f})) << "a point on a straight line moves sideways too";
	EXPECT_TRUE(CornerExtrude({0, 0}, {1, 0}, {2, 1e-7f}, 0.3f, corner)) << "nearly straight";
	EXPECT_LT(Distance(corner, {1, 0.3f}), 1e-4f);
	for (const Vec2 repeated : {Vec2{1, 0}, Vec2{2, 0}}) {
		EXPECT_TRUE(CornerExtrude({1, 0}, repeated, {2, 0}, 0.5f, corner));
		EXPECT_TRUE(Near(corner, repeated + Vec2{0, 0.5f})) << "only one of its edges has a length";
	}
	EXPECT_FALSE(CornerExtrude({0, 0}, {1, 0}, {0, 0}, 1, corner));
	EXPECT_NEAR(AngleTurningThru3Points({0, 0}, {-1, 0}, {0, -1}), -90, 1e-4f);

	std::vector<Vec2> arc;
	CalcRadialPointsBetween2Vectors({0, 0}, {0, 1}, {1, 0}, 1, arc);
	ASSERT_EQ(arc.size(), 3u);
	EXPECT_TRUE(Near(arc[1], Vec2{0.70710678f, 0.70710678f}));
}

// At both ends of the returned range, a rotated box still keeps its distance from the area's edges.
TEST(BoxesTest, RotatedBoxesFitTheirPlacementRange) {
	RecyclableRandomStates rng;
	OOBB_3D_Thin box(Vec3{-1, -2, -0.5f});
	box.Update_SLOW({2, 1, 1.5f});
	const Vec4 area{-10, -8, 10, 8};
	for (int i = 0; i < 200; i++) {
		const Quat turn = Euler(rng.Vector3_11(RandomGenerator::Random_1) * 180);
		const Vec4 range = box.CalcPositionMaxArea_LB_RT(area, turn, 1);
		Vec2 least{100, 100}, most{-100, -100};
		for (int corner = 0; corner < 8; corner++) {
			const Vec3 at = turn * box.getCornerByIndex(corner);
			least = {std::min(least.x, at.x + range.x), std::min(least.y, at.y + range.y)};
			most = {std::max(most.x, at.x + range.z), std::max(most.y, at.y + range.w)};
		}
		EXPECT_LT(Distance(least, {-9, -7}), 1e-4f);
		EXPECT_LT(Distance(most, {9, 7}), 1e-4f);
	}
}
