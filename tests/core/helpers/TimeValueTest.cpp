#include "core/helpers/TimeValue.h"

#include <gtest/gtest.h>

TEST(TimeValueTest, APeriodicTimerKeepsItsOvershoot) {
	TimeValue timer = TimeValue::OneSecond;
	timer.AddTick(2.5f);
	EXPECT_TRUE(timer.TestAndReset());
	EXPECT_TRUE(timer.TestAndReset());
	EXPECT_FALSE(timer.TestAndReset());
	EXPECT_FLOAT_EQ(timer.Time(), 0.5f);
	EXPECT_TRUE(timer.AddAndReset(0.5f));
}

TEST(TimeValueTest, AOneShotStaysAtItsDueTime) {
	TimeValue timer(1);
	timer.RawSetTime(-0.1f);
	EXPECT_EQ(timer.Percentage(), 0);
	EXPECT_EQ(timer.AddTickAndStop(1), 0);
	EXPECT_NEAR(timer.AddTickAndStop(0.25f), 0.15f, 1e-6f);
	EXPECT_EQ(timer.Time(), 1);
	EXPECT_EQ(timer.AddTickAndStop(1), 0);
}

TEST(TimeValueTest, SomeNeverComeDueAndSomeAlwaysAre) {
	TimeValue never = TimeValue::Never, stopped = TimeValue::HalfSecond;
	never.AddTick(1e9f);
	EXPECT_FALSE(never.IfPassed());
	stopped.Invalidate();
	stopped.AddTick(5);
	EXPECT_FALSE(stopped.IfPassed());
	EXPECT_TRUE(TimeValue::Immediate.IfPassed());
	EXPECT_EQ(TimeValue::Immediate.Percentage(), 1);
}

TEST(TimeValueTest, HarderGamesWaitLess) {
	const std::pair<int, float> CASES[] = {{-5, 2}, {0, 2}, {15, 1.05f}, {30, 0.1f}, {45, 0.1f}};
	for (const auto& [difficulty, due] : CASES)
		EXPECT_FLOAT_EQ(TimeValue(TimeValue::TwoSeconds, difficulty).eventAtTime, due) << difficulty;
	EXPECT_NEAR(TimeValue(TimeValue(0.6f), 1).eventAtTime, 0.5833f, 1e-4f);
}

TEST(OnceValueTest, ReadsItsBitsInBothDirections) {
	OnceValue value;
	int whole = 5;
	EXPECT_FALSE(value.HasValue(whole));
	EXPECT_EQ(whole, 0);
	value.Set(1.0f);
	EXPECT_EQ(value.iValue(), 1065353216);
	value.Reset();
	EXPECT_FALSE(value.IsInitialized());
}

TEST(LazyValueTest, FollowsByAFraction) {
	LazyValue value(0.1f);
	for (const float expected : {0.1f, 0.19f, 0.271f}) EXPECT_FLOAT_EQ(value.NewValue(1), expected);
}
