#include "extras/core/ArithmeticHacks.h"

#include <climits>
#include <cmath>
#include <gtest/gtest.h>

using namespace ArithmeticHacks;

TEST(ArithmeticHacksTest, IntegerTricks) {
	for (const auto& [x, mod] : {std::pair{0, 0}, {1, 1}, {2, 2}, {3, 0}}) EXPECT_EQ(Mod3In5(x), mod);
	EXPECT_EQ(Sign(0), 1);
	EXPECT_EQ(SignOrZero(0), 0);
	EXPECT_EQ(Abs(INT_MIN), INT_MIN);
	EXPECT_EQ(Min(-3, 5), -3);
	EXPECT_EQ(Max(-3, 5), 5);
	const uint32_t FLOORS[] = {0, 1, 1, 2, 2}, CEILINGS[] = {0, 1, 2, 2, 3};
	for (uint32_t i = 0; i < 5; ++i) {
		EXPECT_EQ(FloorLog2(i + 1), FLOORS[i]);
		EXPECT_EQ(CeilingLog2(i + 1), CEILINGS[i]);
	}
	EXPECT_EQ(CeilingLog2(0), UINT32_MAX);
	EXPECT_EQ(ModDivisionBy_1sMinus1(14, 2), 2u);
	EXPECT_EQ(ModDivisionBy_1sMinus1(15, 2), 0u);
	EXPECT_EQ(ModDivisionBy_1sMinus1(15, 32), 0u);
}

TEST(ArithmeticHacksTest, FloatTricksRoundAsDocumented) {
	EXPECT_EQ(FloatFloor2Int_0_16383(2.9f), 3);
	EXPECT_EQ(DoubleFloor2Int_2147483648_2147483647(1.0), 0);
	EXPECT_EQ(DoubleFloor2Int_2147483648_2147483647(-1.5), -2);
	EXPECT_EQ(AdjustPrecisionSafely(0.1, 53), 0.1);
	EXPECT_EQ(AdjustPrecisionSafely(0.1, 4), 0.1015625);
	EXPECT_EQ(AdjustPrecisionSafely(0.1, 99), 0.1);
}

TEST(ArithmeticHacksTest, ExponentialsStayWithinTheirErrorBounds) {
	for (double x = -5; x < 5; x += 0.01) {
		EXPECT_NEAR(Exp(x) / std::exp(x), 1, 0.045);
		EXPECT_NEAR(FastExp(x) / std::exp(x), 1, 0.002);
	}
	EXPECT_NEAR(ExpSeries(0.5, 7), std::exp(0.5), 1e-8);
	EXPECT_DOUBLE_EQ(ExpSeries(2, 1), 38 * 0.1666666567325592);
	for (int order = 1; order <= 7; ++order) {
		EXPECT_LT(ExpSeries(0, order), 1) << order;
		EXPECT_GT(ExpSeries(0, order), 1 - 1e-7) << order;
	}
}
