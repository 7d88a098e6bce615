#include "ui/controls/SliderSteps.h"

#include <gtest/gtest.h>

using Fill = SliderSteps::FillDirection;

TEST(SliderStepsTest, ValuesAndSteps) {
	struct {
		int slots;
		Fill fill;
		float value;
		int index;
	} const cases[] = {{10, Fill::Left_To_Right, 0, -1},  {10, Fill::Left_To_Right, 0.1f, 0},
					   {10, Fill::Left_To_Right, 1, 9},   {10, Fill::Right_To_Left, 0.4f, 3},
					   {9, Fill::Center, 1, 4},           {1, Fill::Left_To_Right, 0.4f, -1},
					   {1, Fill::Left_To_Right, 0.6f, 0}, {0, Fill::Center, 0.3f, -1}};
	for (const auto& one : cases) {
		const SliderSteps steps{one.slots, one.fill};
		EXPECT_EQ(steps.calcIntFromFloat(one.value), one.index) << one.slots << ' ' << one.value;
		if (one.slots > 0) {
			EXPECT_EQ(steps.calcIntFromFloat(steps.calcFloatFromInt(one.index)), one.index);
		}
	}
	EXPECT_FLOAT_EQ((SliderSteps{10}.calcFloatFromInt(3)), 0.4f);
	EXPECT_EQ(SliderSteps{}.StepSize(), 0);
}

TEST(SliderStepsTest, AnAmountFillsTheStepsInProportion) {
	const SliderSteps steps{30};
	for (int amount = 0; amount <= 30; amount++) EXPECT_EQ(steps.calcIntFromAmount(amount, 30), amount - 1);
	for (const auto& [amount, lit] : {std::pair{0, 0}, {1, 1}, {8, 1}, {9, 2}, {120, 15}, {239, 30}, {240, 30}})
		EXPECT_EQ(steps.calcIntFromAmount(amount, 240), lit - 1) << amount;
}

TEST(SliderStepsTest, TheMiddleLightsFirstThenPairs) {
	const SliderSteps steps{9, Fill::Center};
	EXPECT_EQ(steps.FirstSlot(), 4);
	for (int i = 0; i < 5; i++) {
		EXPECT_EQ(steps.PositionOf(4 - i), i);
		EXPECT_EQ(steps.PositionOf(4 + i), i);
	}
}
