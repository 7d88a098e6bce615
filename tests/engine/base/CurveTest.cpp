#include "engine/base/Curve.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(CurveTest, KeysInAnyOrderStepsAndEnds) {
	const Curve curve({{1, 5, 0, INFINITY}, {0, 1, 4, 4}, {2, 9, 0, 0}});
	EXPECT_EQ(curve.Evaluate(-3), 1);
	EXPECT_EQ(curve.Evaluate(0.25f), 1 + 4 * 0.25f + (3 * 4.0f - 2 * 4 - 0) * 0.0625f + (-2 * 4.0f + 4) * 0.015625f);
	EXPECT_EQ(curve.Evaluate(1.9f), 5);
	EXPECT_EQ(curve.Evaluate(2), 9);
	EXPECT_EQ(curve.Evaluate(NAN), 1);
	EXPECT_EQ(Curve().Evaluate(0.5f), 0);
}
