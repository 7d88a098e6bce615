#include "extras/math/ColorStore.h"
#include "extras/math/CurveMathHelpersStore.h"
#include "support/TestApp.h"

#include <cmath>
#include <gtest/gtest.h>

TEST(AuthoredStoresTest, CurvesAndPalettesLoad) {
	TestApp app;
	for (int type = 0; type < int(CurveMathHelpersStore::CurveType::Last); type++) {
		const Curve& curve = CurveMathHelpersStore::GetCurve(CurveMathHelpersStore::CurveType(type));
		EXPECT_NEAR(curve.Evaluate(0), 0, 1e-3f) << type;
		EXPECT_NEAR(curve.Evaluate(1), 1, 1e-3f) << type;
		for (float t = 0; t < 1; t += 0.01f) ASSERT_GE(curve.Evaluate(t + 0.01f), curve.Evaluate(t) - 1e-3f) << type;
	}
	const Color main = ColorStore::GetColor(ColorStore::ColorTemplate::Birds, ColorStore::ColorType::Main);
	EXPECT_EQ(::ToColor32(main), (Color32{0xF9, 0xC7, 0x4F, 255}));
	EXPECT_EQ(ColorStore::GetColor(ColorStore::ColorTemplate::Space, ColorStore::ColorType::Right2).a, 1);
}
