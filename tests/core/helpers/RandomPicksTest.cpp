#include "core/helpers/RandomPicks.h"

#include "engine/base/PerApp.h"

#include <gtest/gtest.h>

TEST(RandomPicksTest, ASeededPickTakesOneDraw) {
	RecyclableRandomStates same;
	RandomCurrent::generator().InitSeed(RandomGenerator::Random_1, 5);
	same.InitSeed(RandomGenerator::Random_1, 5);
	const std::vector<int> one = {7}, none, three = {0, 1, 2};
	EXPECT_THROW(RandomItemGame(none), std::out_of_range);
	EXPECT_EQ(RandomItemGame(one), 7);
	same.nextUInt32(RandomGenerator::Random_1);
	int slot = -1;
	EXPECT_EQ(RandomItemGame(three, &slot), same.RangeInt1024(RandomGenerator::Random_1) % 3);
	EXPECT_GE(slot, 0);
	DropPerApp();
}

TEST(RandomPicksTest, WeightsDivideTheDraws) {
	const std::vector<int> items = {0, 1, 2};
	const std::vector<int> weights = {0, 5, 5};
	const std::vector<int> offers = {20, 80};
	const std::vector<int> poor = {2, 2};
	const auto pick = [&](int draw, const std::vector<int>& by, int total) {
		return RandomItemWeighted(items, draw, std::span(by), total);
	};
	EXPECT_EQ(pick(3, weights, 10), 1);
	EXPECT_EQ(pick(7, weights, 10), 2);
	EXPECT_EQ(pick(1024, weights, 10), 1);
	EXPECT_EQ(pick(7, weights, 0), 1);
	EXPECT_EQ(pick(7, poor, 10), 0);
	int first = 0;
	for (int draw = 0; draw < 1025; ++draw) first += pick(draw, offers, 100) == 0;
	EXPECT_EQ(first, 220);
}
