#include "extras/math/ZELEasing.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(EasingTest, CurvesAreContinuousAndMeetTheirEndValues) {
	using ZELEasing::Ease;
	for (int ease = 0; ease <= int(Ease::InOutFlash); ease++) {
		EXPECT_NEAR(ZELEasing::Evaluate(Ease(ease), 0, 3, 4, 2), 3, 0.01f) << ease;
		EXPECT_NEAR(ZELEasing::Evaluate(Ease(ease), 2, 3, 4, 2), 7, 0.01f) << ease;
		for (float t = 0; t < 2; t += 0.001f) {
			const float step =
				ZELEasing::Evaluate(Ease(ease), t + 0.001f, 3, 4, 2) - ZELEasing::Evaluate(Ease(ease), t, 3, 4, 2);
			ASSERT_LT(std::abs(step), 0.15f) << ease << " at " << t;
		}
	}
	EXPECT_LT(ZELEasing::Evaluate(Ease::InBack, 0.5f, 3, 4, 2), 3);
}

TEST(EasingTest, AReusedEaserHasItsNewMode) {
	using namespace ZELEasing;
	static_assert(int(Ease::InOutFlash) == 34);
	Easer* first = Easer::NewEaser(Ease::InQuad);
	first->Recycle();
	Easer* second = Easer::NewEaser(Ease::OutBack);
	EXPECT_EQ(second, first);
	EXPECT_EQ(second->easeMode, Ease::OutBack);
	second->Recycle();
}
