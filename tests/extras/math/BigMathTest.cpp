#include "extras/math/BigMath.h"

#include <gtest/gtest.h>

static_assert(int(BigValues::ValuePrefix::Billion_B) == 3 && int(BigValues::ValuePrefix::Mechya_XX_xx) == 102);

TEST(BigMathTest, NoOperationPretendsToHaveAResult) {
	const BigInteger one = 1, two = 2.0;
	EXPECT_FALSE((one + two).has_value());
	EXPECT_FALSE(one == two || one != two || one < two || one >= two);
	EXPECT_FALSE(BigIntegerCache::ParseString("12").has_value());
}
