#include "extras/math/SimpleCMRom.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(SimpleCMRomTest, ClosestPoint) {
	const SimpleCMRom::Spline curve({{-10, 0, 0}, {0, 0, 0}, {10, 0, 0}, {20, 5, 0}, {30, 5, 0}});
	EXPECT_EQ(curve.GetPoints().size(), 11u);
	float at = 0;
	EXPECT_TRUE(SimpleCMRom::getClosestPointOnSpline(curve, {6, 3, 0}, 0.1f, 0.5f, 0.9f, 50, at));
	for (float s = 0; s <= 1; s += 0.01f)
		EXPECT_LE(Distance(curve.GetPoint(at).pos, {6, 3, 0}), Distance(curve.GetPoint(s).pos, {6, 3, 0}) + 1e-3f);
}

TEST(SimpleCMRomTest, PresampledPointsKnowTheirLocation) {
	const SimpleCMRom::Spline curve({{0, 0, 0}, {1, 0, 0}, {2, 1, 0}, {3, 0, 0}, {4, 2, 0}, {5, 0, 0}});
	ASSERT_EQ(curve.GetPoints().size(), 16u);
	EXPECT_EQ(curve.GetPoints().back().location, 15 / 16.0f);
	EXPECT_TRUE(Near(curve.GetPoints().back().pos, {4, 2, 0}));
	EXPECT_TRUE(Same(curve.GetPoint(0.5f).left, {-1, 0, 0}));
	EXPECT_TRUE(Same(curve.GetPoint(0.5f).right, {1, 0, 0}));
}
