#include "extras/math/ColorSpaces.h"
#include "extras/math/ColorFades.h"
#include "extras/math/ColorHelpers.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(ColorSpacesTest, RoundTripsAndDistances) {
	for (const Color c : {Color{0.2f, 0.5f, 0.9f, 1}, Color{1, 1, 1, 1}, Color{0.01f, 0, 0.3f, 1}}) {
		for (const Color back : {Colors::Lab2Rgb(Colors::Rgb2Lab(c, 1)), Colors::YIQ2RGB(Colors::RGB2YIQ(c))}) {
			EXPECT_NEAR(back.r, c.r, 0.01f);
			EXPECT_NEAR(back.g, c.g, 0.01f);
			EXPECT_NEAR(back.b, c.b, 0.01f);
		}
	}
	EXPECT_NEAR(ColorEffects::ColorDistance({0, 0, 0, 1}, {1, 1, 1, 1}), ColorEffects::ColorDistanceMax, 1e-4f);
	EXPECT_TRUE(Same(ColorHelpers::PastelColor(-1, 1), ColorHelpers::PastelColor(8, 1)));
}
