#include "extras/core/ValueFilter.h"

#include "support/TestApp.h"

#include <gtest/gtest.h>

using NumberFilter::ValueFilter;

TEST(ValueFilterTest, EachModeFollowsAtItsOwnSpeed) {
	TestApp app;
	app.Step(1, 0.1);
	ValueFilter filter;
	EXPECT_EQ(filter.FloatValue(0.5f), 0.5f);
	EXPECT_EQ(filter.FloatValue(0.2f), 0.2f);
	filter.catchMode = filter.releaseMode = ValueFilter::ValueMoveMode::LimitedSpeed;
	EXPECT_FLOAT_EQ(filter.FloatValue(0.9f), 0.29f);  // 0.9 a second
	EXPECT_FLOAT_EQ(filter.FloatValue(-0.1f), -0.1f); // 6 a second, and no further
	filter.catchMode = ValueFilter::ValueMoveMode::RushDistance;
	EXPECT_FLOAT_EQ(filter.FloatValue(-1.1f), -0.18f);
}
