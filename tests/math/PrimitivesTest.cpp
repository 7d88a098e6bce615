#include "math/ZELPrimitives.h"
#include "math/ZELSpiral.h"

#include <gtest/gtest.h>

TEST(PrimitivesTest, TileGrids) {
	using namespace ZELPrimitives::Helpers;
	EXPECT_TRUE(Same(CalcTriangleGridPos({2, 3, 1}, 0.5f, {1, 0}), {1, 2.5f}));
	EXPECT_TRUE(Same(CalcTriangleGridPos({2, 3, 1}, 0.5f, {-1, 0}), {-1, 2.5f}));
	EXPECT_TRUE(Same(CalcHexagonPos({1, 2, 0.5f}, {0, -1}), {0.75f, -1}));
}

TEST(PrimitivesTest, Spiral) {
	const auto spiral = ZELSpiral::CreateSpiral(3, 4, 2);
	ASSERT_EQ(spiral.size(), 3u);
	EXPECT_LT(Distance(spiral[0], {1, -1, 0}), 1e-4f);
	EXPECT_LT(Distance(spiral[1], {0, 0, 1}), 1e-4f);
	EXPECT_LT(Distance(spiral[2], {-1, 1, 0}), 1e-4f);
}
