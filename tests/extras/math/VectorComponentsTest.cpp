#include "extras/math/VectorComponents.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(VectorComponentsTest, UpdateMinMaxMovesOneBoundPerAxis) {
	Vec2 min, max{-1, 5};
	ZELVectors::UpdateMinMax({-2, 7}, min, max);
	EXPECT_TRUE(Same(min, {-2, 0}) && Same(max, {-1, 7}));
}
