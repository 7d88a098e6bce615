#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "extras/maths/AuthoredStores.h"
#include "extras/maths/Colours.h"
#include "extras/maths/Lines.h"
#include "extras/maths/Scalars.h"
#include "extras/maths/SimpleCMRom.h"
#include "extras/maths/Space.h"
#include "extras/maths/Vectors.h"
#include "extras/maths/ZELEasing.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(UnusedTest, EasingsBeginAndEndWhereTheyShould) {
	using ZELEasing::Ease;
	for (int ease = 0; ease <= int(Ease::InOutBounce); ease++) {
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

TEST(UnusedTest, ColoursComeBack) {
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

TEST(UnusedTest, ClosestPointOfACurve) {
	const SimpleCMRom::Spline curve({{-10, 0, 0}, {0, 0, 0}, {10, 0, 0}, {20, 5, 0}, {30, 5, 0}});
	EXPECT_EQ(curve.GetPoints().size(), 11u);
	float at = 0;
	EXPECT_TRUE(SimpleCMRom::getClosestPointOnSpline(curve, {6, 3, 0}, 0.1f, 0.5f, 0.9f, 50, at));
	for (float s = 0; s <= 1; s += 0.01f)
		EXPECT_LE(Distance(curve.GetPoint(at), {6, 3, 0}), Distance(curve.GetPoint(s), {6, 3, 0}) + 1e-3f);
}

TEST(UnusedTest, AuthoredCurvesAndPalettes) {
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

TEST(UnusedTest, BodiesOnTheScreen) {
	TestApp app;
	Camera& camera = SceneObject::New("eye")->Add<Camera>();
	camera.aspect = 1;
	camera.fieldOfView = 90;
	const Ref<SceneObject> body = SceneObject::New("body");
	body->SetPosition({0, 0, 10});
	Rect seen;
	EXPECT_TRUE(Stuff::CalcOnScreenBox(camera, *body, {{}, {1, 1, 0}}, seen));
	EXPECT_NEAR(seen.x, 0.45f, 1e-4f);
	EXPECT_NEAR(seen.w, 0.1f, 1e-4f);
	body->SetPosition({0, 0, -10});
	EXPECT_FALSE(Stuff::CalcOnScreenBox(camera, *body, {{}, {1, 1, 0}}, seen));

	std::array<Vec3, 4> nearCorners, farCorners;
	ZELSpace::CalcFrustumCorners(camera, nearCorners, farCorners);
	EXPECT_LT(Distance(farCorners[2], {1000, 1000, 1000}), 1);

	const Vec3 triangle[] = {{0, 0, 5}, {0, 2, 5}, {2, 0, 5}};
	Vec3 hit;
	Vec2 coords;
	EXPECT_TRUE(Stuff::IntersectRayQuad({0.5f, 0.5f, 0}, Vec3::Forward, triangle, hit, coords));
	EXPECT_LT(Distance(hit, {0.5f, 0.5f, 5}), 1e-4f);
	EXPECT_FALSE(Stuff::IntersectRayQuad({0.5f, 0.5f, 0}, Vec3::Right, triangle, hit, coords));
	EXPECT_TRUE(Stuff::IsThin({}, {1, 0, 0}, {2, 0.01f, 0}));
}

TEST(UnusedTest, TheRest) {
	Vec2 one, other;
	EXPECT_EQ(LinesAndCircles::findLineCircleIntersections({}, 1, {-2, 0}, {2, 0}, one, other), 2);
	EXPECT_TRUE(Near(one, {1, 0}) && Near(other, {-1, 0}));
	EXPECT_EQ(LinesAndCircles::findLineCircleIntersections({}, 1, {-2, 2}, {2, 2}, one, other), 0);
	EXPECT_TRUE(LinesAndCircles::LineCircleHit({}, 1, {0, 0}, {2, 0}));
	Vec2 min, max{-1, 5};
	ZELVectors::UpdateMinMax({-2, 7}, min, max);
	EXPECT_TRUE(Same(min, {-2, 0}) && Same(max, {-1, 7}));
	const Quat turn = Euler({20, 130, 50});
	EXPECT_TRUE(Near(ExtensionsMatrix::ToQuaternion3(Trs({}, turn, Vec3::One)), Inverse(turn)));
	const float axis[] = {0, 0.6f, 0};
	EXPECT_FLOAT_EQ(ZELQuaternions::QuaternionFromVector(axis)[0], 0.8f);
	EXPECT_EQ(ZELVectors::Center4Angles360(350, 10), 180);
	EXPECT_EQ(ZELVectors::Center4Angles360(-90, 90), 0);
	EXPECT_EQ(ZELMathf::RoundToInt(-2.5f), -3);
	EXPECT_EQ(ZELMathf::RoundToInt(-1), -1);
	EXPECT_EQ(ZELMathf::Sqrt(24), 5);
	EXPECT_EQ(ZELMathf::Clamp360Angle(350, 5), 355);
	int fraction = 0;
	EXPECT_EQ(ExtensionsIntFloatDouble::ToInteger2(ExtensionsIntFloatDouble::AddFraction({700}, 25), fraction), 7);
	EXPECT_EQ(fraction, 25);
}
