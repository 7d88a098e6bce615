#include "extras/core/NumberText.h"

#include <gtest/gtest.h>

TEST(NumberTextTest, FractionsAreRounded) {
	const std::tuple<float, int, int, const char*> CASES[] = {
		{1, 2, 0, "1.00"},           {0.96f, 1, 0, "1.0"},    {100.1f, 1, 0, "100.1"}, {1.05f, 2, 0, "1.05"},
		{-0.25f, 2, 0, "-0.25"},     {0.125f, 3, 0, "0.125"}, {1.5f, 2, 3, "001.50"},  {-0.5f, 1, 2, "-00.5"},
		{3.14159f, 5, 0, "3.14159"}, {2.5f, 0, 0, "3"},       {-2.5f, 0, 0, "-3"},     {-0.4f, 0, 0, "0"}};
	for (const auto& [value, places, pad, shown] : CASES) {
		std::string text;
		AppendFraction(text, value, places, pad);
		EXPECT_EQ(text, shown);
	}
	EXPECT_EQ(HelperFuncs::HUDString("fps ", 59.96f, 1), "fps 60.0");
}

TEST(NumberTextTest, HexDigitsRoundTrip) {
	for (int i = 0; i < 16; ++i) EXPECT_EQ(HelperFuncs::HexToInt(HelperFuncs::IntToHex(i)), i);
	EXPECT_EQ(HelperFuncs::HexToInt('F'), 15);
	for (const char c : {'g', '@', ' ', '\0'}) EXPECT_EQ(HelperFuncs::HexToInt(c), -1);
}
