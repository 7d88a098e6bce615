#include "extras/core/ExtensionsArray.h"
#include "extras/core/ExtensionsString.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(ExtensionsStringTest, BothKindsOfLineBreakAreRemoved) {
	EXPECT_EQ(RemoveLastLinefeed("a\nb\r\n\n"), "a\nb");
	EXPECT_EQ(RemoveLastLinefeed("\n"), "");
	EXPECT_EQ(RemoveAllLinefeeds("a\r\nb\n"), "ab");
}

TEST(ExtensionsArrayTest, ConversionsPadAndTruncate) {
	EXPECT_TRUE(Near(ExtensionsArray::ToVector3(std::array{1.0f, 2.0f}), {1, 2, 0}));
	EXPECT_EQ(ExtensionsArray::ToUSHORT(std::array{65537})[0], 1);
}
