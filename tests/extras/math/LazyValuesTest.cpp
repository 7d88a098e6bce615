#include "extras/math/LazyValues.h"

#include "engine/frame/Clock.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

#include <utility>

TEST(LazyValuesTest, ALongPauseDrawsOnceAndCarriesTheRemainderOver) {
	TestApp app;
	auto lazy = LazyValues::GetLazyVector3();
	Vec3 last;
	const auto changesAfter = [&](double seconds) {
		Clock::Wait(seconds);
		const Vec3 value = lazy.GetValue();
		return !Same(std::exchange(last, value), value);
	};
	EXPECT_TRUE(changesAfter(0));
	EXPECT_FALSE(changesAfter(0.2));
	EXPECT_TRUE(changesAfter(0.9)); // 0.2 s into the fourth interval
	EXPECT_FALSE(changesAfter(0.05));
	EXPECT_TRUE(changesAfter(0.1));

	lazy.interval = 0;
	EXPECT_TRUE(changesAfter(0));
	EXPECT_TRUE(changesAfter(0));
	lazy.vecRadius = 0;
	EXPECT_TRUE(Same(lazy.GetValue(), Vec3{}));
}
