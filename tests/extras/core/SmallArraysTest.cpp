#include "extras/core/SmallArrays.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

TEST(SmallArraysTest, TheyFitExactly) {
	SmallArrays<float>::Recycle({1, 2});
	SmallArrays<float>::Recycle({3, 4, 5});
	EXPECT_THAT(SmallArrays<float>::Get(2), ElementsAre(1, 2));
	EXPECT_THAT(SmallArrays<float>::Get(2), ElementsAre(0, 0));
	EXPECT_EQ(SmallArrays<float>::GetAtLeast(3).size(), 10u);
	EXPECT_THAT(SmallArrays<float>::Get(3), ElementsAre(3, 4, 5));
	DropPerApp();
}
