#include "math/ZELPrimitives.h"

#include <gtest/gtest.h>

TEST(PrimitivesTest, TileGrids) {
	using namespace ZELPrimitives::Helpers;
	EXPECT_TRUE(Same(CalcTriangleGridPos({2, 3, 1}, 0.5f, {1, 0}), {1, 2.5f}));
	EXPECT_TRUE(Same(CalcTriangleGridPos({2, 3, 1}, 0.5f, {-1, 0}), {-1, 2.5f}));
	EXPECT_TRUE(Same(CalcHexagonPos({1, 2, 0.5f}, {0, -1}), {0.75f, -1}));
}
