#include "extras/math/IndexPatterns.h"

#include <gtest/gtest.h>

#include <string>

using namespace ExtensionsIntFloatDouble;

TEST(IndexPatternsTest, RepeatingStepsPicksTheFirstItemsOfEveryNthGroup) {
	const struct {
		int groupSize;
		GroupNames groups;
		int activeCount, groupOffset;
		const char* picked; // each picked item as its index in its group
	} cases[] = {
		{3, GroupNames::Every2nd, 2, 0, "01....01...."},   {3, GroupNames::Every2nd, 3, 1, "...012...012"},
		{2, GroupNames::Every3rd, 2, 0, "01....01...."},   {3, GroupNames::Every2nd, 1, -1, "......0....."},
		{3, GroupNames::EveryGroup, 1, 0, "000000000000"}, {0, GroupNames::Every2nd, 1, 0, "............"},
	};
	for (const auto& c : cases) {
		std::string picked;
		for (int i = 0, index; i < 12; ++i)
			picked +=
				RepeatingSteps(i, c.groupSize, c.groups, index, c.activeCount, c.groupOffset) ? char('0' + index) : '.';
		EXPECT_EQ(picked, c.picked);
	}
}
