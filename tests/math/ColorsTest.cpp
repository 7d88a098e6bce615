#include "math/Colors.h"

#include <gtest/gtest.h>

TEST(ColorsTest, RoundTripThroughXYZ) {
	for (const Color c : {Color{0, 0, 0, 1}, Color{1, 1, 1, 1}, Color{0.2f, 0.7f, 0.03f, 1}}) {
		const Color back = Colors::XYZ2RGB(Colors::RGB2XYZ(c));
		EXPECT_NEAR(back.r, c.r, 2e-3f);
		EXPECT_NEAR(back.g, c.g, 2e-3f);
		EXPECT_NEAR(back.b, c.b, 2e-3f);
	}
}

TEST(ColorsTest, HueColorsHaveTheRequestedLuminosity) {
	for (int hue = 0; hue < 12; ++hue) {
		const Color c = Colors::ColorForHUE3(float(hue) / 12, 0.05f, {1, 1, 0, 1}, 0.1f);
		EXPECT_NEAR(Colors::Luminosity(Colors::RGB2Linear(c)), 0.05f, 1e-3f) << hue;
	}
	EXPECT_TRUE(Same(Colors::ColorForHUE3(0.3f, 0, {1, 1, 1, 1}, 1), Color{0, 0, 0, 1}));
}

TEST(ColorsTest, ChannelOverflowSpillsIntoTheOthers) {
	const Color shown{0.2f, 1, 0.5f, 1};
	EXPECT_TRUE(Same(Colors::transportPower(shown), shown));
	const Color spilled = Colors::transportPower({3, 0, 0, 1});
	EXPECT_GT(spilled.g, 0.1f);
	EXPECT_GT(spilled.b, 0.1f);
}

// All glow lookup textures are built from these.
TEST(ColorsTest, KnownHues) {
	const std::pair<float, Color> hues[] = {{0, {1.3292f, 0.3103f, 0.3818f, 0}},
											{1 / 3.0f, {0, 0.9982f, 0.0002f, 0}},
											{2 / 3.0f, {0.3660f, 0.3103f, 1.5047f, 0}}};
	for (const auto& [hue, expected] : hues) {
		const Color c = Colors::ColorForHUE3(hue, 0.5f, {0, 0, 0, 1}, 0);
		EXPECT_NEAR(c.r, expected.r, 5e-4f) << hue;
		EXPECT_NEAR(c.g, expected.g, 5e-4f) << hue;
		EXPECT_NEAR(c.b, expected.b, 5e-4f) << hue;
	}
}
