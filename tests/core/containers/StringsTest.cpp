#include "core/containers/Strings.h"

#include <cstdint>
#include <gtest/gtest.h>

TEST(StringsTest, JoinsStringsAndNumbers) {
	EXPECT_EQ(STR::Fast("Level", -5, std::string("b"), INT64_MIN), "Level-5b-9223372036854775808");
	EXPECT_EQ(STR::FastPath("a", std::string("b"), "c"), "a/b/c");
	EXPECT_EQ(STR::FastReplace("a\\b", '\\', '/'), "a/b");
	std::string text;
	AppendNumber(text, -7, 3);
	AppendNumber(text, 255, 0, '0', 16);
	AppendNumber(text, 0, 2, ' ');
	EXPECT_EQ(text, "-007FF 0");
}

TEST(StringsTest, GroupsDigitsInThrees) {
	const std::pair<int, const char*> CASES[] = {
		{0, "0"}, {999, "999"}, {1000, "1.000"}, {1234567, "1.234.567"}, {-123, "-123"}, {-1234, "-1.234"}};
	for (const auto& [number, shown] : CASES) EXPECT_EQ(STR::FastNiceValue(number), shown);
}

TEST(StringsTest, EscapesAUrlButNotItsReservedCharacters) {
	EXPECT_EQ(URLTools::URLEncode("mailto:a@b.c?subject=Gr\xC3\xBC\xC3\x9F"
								  "e aus%"),
			  "mailto:a@b.c?subject=Gr%C3%BC%C3%9F"
			  "e%20aus%25");
}

TEST(StringsTest, TheWordNullCountsAsEmpty) {
	EXPECT_TRUE(IsEmpty("") && IsEmpty("null"));
	EXPECT_FALSE(IsEmpty("NULL") || IsEmpty(" "));
}
