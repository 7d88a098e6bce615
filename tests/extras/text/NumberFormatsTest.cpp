#include "extras/text/StaticString.h"
#include "extras/text/StringFormat.h"

#include <gtest/gtest.h>

#include <climits>

TEST(StringFormatTest, BigNumbersKeepAllDigitsWhileTheirSizeHasNoName) {
	std::string prefixName = "stale";
	EXPECT_EQ(ToNiceBigNumberString2("123456789", prefixName), "123.456.789");
	EXPECT_EQ(prefixName, "");
	EXPECT_EQ(ToNiceBigNumberString("1234567890"), "1.234.567.890 ");
	EXPECT_EQ(ToNiceBigNumberString(""), " ");
}

TEST(StringFormatTest, APrefixDecidesHowManyDecimalsStay) {
	EXPECT_EQ(StringFormat::ShortenDigits("1234567890", {.realDecimals = 2}), "1.23");
	EXPECT_EQ(StringFormat::ShortenDigits("123456789012", {.realDecimals = 6}), "123.456.789");
	EXPECT_EQ(StringFormat::ShortenDigits("-123456789012", {.realDecimals = 6}), "-123.456.789");
	EXPECT_EQ(StringFormat::ShortenDigits("1234567890", {.realDecimals = 20}), "1.23.456.789");
}

TEST(StringFormatTest, SIPrefixes) {
	const std::pair<double, const char*> cases[] = {
		{1500, "1.50k"},  {0.002, "2.00m"}, {999, "999.00"}, {1000, "1.00k"},    {-2.5e6, "-2.50M"},
		{3e-5, "30.00μ"}, {2e-24, "2.00y"}, {0, "0.00"},     {5e27, "5000.00Y"}, {5e-26, "0.05y"}};
	for (const auto& [value, expected] : cases) EXPECT_EQ(StringFormat::ToSI(value, 2), expected);
}

TEST(StaticStringTest, PadsOrCutsAValueInTheSameBuffer) {
	using enum CharAlignment;
	const std::tuple<int, CharAlignment, const char*> cases[] = {{42, Right, "   42"},      {-42, Left, "-42  "},
																 {1234567, None, "12345"},  {0, Right, "    0"},
																 {INT_MIN, Right, "-2147"}, {7, None, "7"}};
	StaticString text(5);
	EXPECT_EQ(text.ToString(), "     ");
	const void* buffer = text.ToString().data();
	for (const auto& [value, alignment, expected] : cases) {
		text.SetValue(value, alignment);
		EXPECT_EQ(text.ToString(), expected);
		EXPECT_EQ(text.ToString().data(), buffer);
	}
	text.SetCapacity(1); // the current length
	EXPECT_EQ(text.ToString(), "7");
	text.SetCapacity(3);
	EXPECT_EQ(text.ToString(), "   ");
}
