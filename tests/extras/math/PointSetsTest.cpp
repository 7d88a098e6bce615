#include "extras/math/PointSets.h"

#include "extras/math/ZELConvexHull.h"
#include "math/collision/PointsAndLines.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <random>

using Points = std::vector<Vec2>;

static bool AreNear(const Points& a, const Points& b) {
	return std::ranges::equal(a, b, [](Vec2 p, Vec2 q) { return Near(p, q); });
}

TEST(PointSetsTest, ClosePairsArePushedApartEvenIfTheyCoincide) {
	const std::pair<Points, Points> cases[] = {{{{0, 0}, {1, 0}}, {{-1, 0}, {2, 0}}},
											   {{{3, 3}, {3, 3}}, {{1, 3}, {5, 3}}}};
	for (auto [points, expected] : cases) {
		EXPECT_TRUE(ZELPoints::PointListPushApart(points, 2));
		EXPECT_TRUE(AreNear(points, expected));
		EXPECT_FALSE(ZELPoints::PointListPushApart(points, 2));
	}
}

TEST(PointSetsTest, RandomPointsFillTheirRectangleAndKeepTheirDistance) {
	TestApp app;
	Vec2 extent;
	for (const Vec2 point : ZELPoints::CreateRandomPoints(200, {10, 2}, 0))
		extent = {std::max(extent.x, std::abs(point.x)), std::max(extent.y, std::abs(point.y))};
	EXPECT_NEAR(extent.x, 9.5f, 0.5f);
	EXPECT_NEAR(extent.y, 1.9f, 0.1f);
	Points spread = ZELPoints::CreateRandomPoints(30, {10, 10}, 2);
	EXPECT_FALSE(ZELPoints::PointListPushApart(spread, 1.99f));
}

TEST(PointSetsTest, AHelixRisesEvenly) {
	const auto spiral = ZELSpiral::CreateSpiral(3, 4, 2);
	ASSERT_EQ(spiral.size(), 3u);
	EXPECT_LT(Distance(spiral[0], {1, -1, 0}), 1e-4f);
	EXPECT_LT(Distance(spiral[1], {0, 0, 1}), 1e-4f);
	EXPECT_LT(Distance(spiral[2], {-1, 1, 0}), 1e-4f);
}

TEST(PointSetsTest, SpherePointsAreEvenAndAvoidThePoles) {
	Vec3 sum;
	for (const Vec3 point : ZELSpiral::CreateSphere(100, 0)) {
		EXPECT_NEAR(Length(point), 1, 1e-5f);
		sum += point;
	}
	EXPECT_LT(Length(sum), 0.5f);
	EXPECT_EQ(ZELSpiral::CreateSphere(2, 0).at(0).y, -0.5f);
	EXPECT_EQ(ZELSpiral::CreateSphere(100, 0.2f).size(), 80u);
	EXPECT_TRUE(ZELSpiral::CreateSphere(2, 0.6f).empty());
	EXPECT_TRUE(ZELSpiral::CreateSphere(-1, 0).empty());
}

TEST(ConvexHullTest, InnerCollinearAndRepeatedPointsAreDropped) {
	const std::pair<Points, Points> cases[] = {
		{{{1, 1}, {0.5f, 0.5f}, {0, 1}, {0.5f, 0}, {1, 0}, {0, 0}}, {{0, 0}, {1, 0}, {1, 1}, {0, 1}}},
		{{{0, 2}, {0, 0}, {0, 1}}, {{0, 0}, {0, 2}}},
		{{{4, 4}, {4, 4}}, {{4, 4}}},
		{{}, {}}};
	for (auto [points, hull] : cases) EXPECT_TRUE(AreNear(ZELConvexHull::ComputeAndSortHull(points), hull));
}

TEST(ConvexHullTest, TheHullOfGridPointsHoldsThemAll) {
	std::mt19937 random(1);
	for (int round = 0; round < 200; round++) {
		Points points(12);
		for (Vec2& point : points) point = {float(random() % 4), float(random() % 6)};
		const Points hull = ZELConvexHull::ComputeAndSortHull(points);
		ASSERT_GE(hull.size(), 3u);
		for (size_t i = 0; i < hull.size(); i++) {
			const Vec2 edge = hull[(i + 1) % hull.size()] - hull[i];
			ASSERT_GT(Cross(edge, hull[(i + 2) % hull.size()] - hull[i]), 0);
			for (const Vec2 point : points) ASSERT_GE(Cross(edge, point - hull[i]), 0);
		}
	}
}

TEST(ConvexHullTest, ConvexEdgesHaveNothingOnTheirRight) {
	Points notched{{0, 0}, {2, 0}, {2, 2}, {1, 1}, {0, 2}};
	EXPECT_EQ(ZELConvexHull::GetConvexEdgeList(notched), (std::vector<Int2>{{0, 1}, {1, 2}, {4, 0}}));
	std::ranges::reverse(notched);
	EXPECT_TRUE(ZELConvexHull::GetConvexEdgeList(notched).empty());
}
