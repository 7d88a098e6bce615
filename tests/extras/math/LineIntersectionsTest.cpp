#include "extras/math/LineIntersections.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(LineIntersectionsTest, TheRightSideOfALine) {
	EXPECT_TRUE(PointsAndLines::IsPointRightSideOfLine_Untested({1, -1}, {0, 0}, {1, 0}));
	EXPECT_FALSE(PointsAndLines::IsPointRightSideOfLine_Untested({1, 1}, {0, 0}, {1, 0}));
}

TEST(LineIntersectionsTest, LineAgainstCircle) {
	Vec2 one, other;
	EXPECT_EQ(LinesAndCircles::findLineCircleIntersections({}, 1, {-2, 0}, {2, 0}, one, other), 2);
	EXPECT_TRUE(Near(one, {1, 0}) && Near(other, {-1, 0}));
	EXPECT_EQ(LinesAndCircles::findLineCircleIntersections({}, 1, {-2, 2}, {2, 2}, one, other), 0);
	EXPECT_TRUE(std::isnan(one.x) && std::isnan(other.y));
	EXPECT_EQ(LinesAndCircles::findLineCircleIntersections({}, 1, {-2, 1}, {2, 1}, one, other), 1);
	EXPECT_TRUE(Near(one, {0, 1}) && std::isnan(other.x));
	EXPECT_TRUE(Same(LinesAndCircles::PointCircleClosestIntersection({}, 1, {-2, 2}, {2, 2}), {}));
	EXPECT_TRUE(LinesAndCircles::LineCircleHit({}, 1, {0, 0}, {2, 0}));
}

TEST(LineIntersectionsTest, LongLinesHitSmallTargetsExactly) {
	const Vec2 target{1000, 250.25f}, end{2000, 500};
	Vec2 one, other;
	EXPECT_EQ(LinesAndCircles::findLineCircleIntersections(target, 0.5f, {}, end, one, other), 2);
	EXPECT_NEAR(Distance(one, target), 0.5f, 0.01f);
	const Vec3 center{target.x, target.y, 0};
	Vec3 closest, furthest;
	EXPECT_TRUE(
		PointsAndLines::CalcLineSegmentHitPoints2Sphere({}, {end.x, end.y, 0}, center, 0.5f, closest, furthest));
	EXPECT_NEAR(Distance(closest, center), 0.5f, 0.01f);
}
