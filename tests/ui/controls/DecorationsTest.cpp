#include "ui/controls/Decorations.h"

#include "support/TestApp.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(DecorationsTest, ABouncerSwingsForASecondAndThenRests) {
	using enum UIBouncer::BounceDirection;
	const struct {
		UIBouncer::BounceDirection direction;
		float least, most, resting;
	} cases[] = {{Centered, -3, 3, 3}, {ToRight, 0, 6, 6}, {ToLeft, -6, 0, -6}};
	TestApp app;
	for (const auto& expected : cases) {
		const Ref<RectTransform> arrow = RectTransform::New();
		arrow->Add<UIBouncer>().bounceDirection = expected.direction;
		std::vector<float> offsets;
		for (int frame = 0; frame < 75; frame++) {
			app.Step();
			offsets.push_back(arrow->AnchoredPosition().x);
		}
		EXPECT_NEAR(std::ranges::min(offsets), expected.least, 0.05f);
		EXPECT_NEAR(std::ranges::max(offsets), expected.most, 0.05f);
		EXPECT_EQ(std::count(offsets.end() - 10, offsets.end(), expected.resting), 10);
	}
}

TEST(DecorationsTest, AGearOfTwiceTheTeethTurnsTheOtherWayAtHalfTheSpeed) {
	TestApp app;
	const Ref<RectTransform> small = RectTransform::New(), large = RectTransform::New();
	auto& gears = small->Add<GUI_GearRotator>();
	gears.linkedGear = large;
	gears.myTeethCount = 12;
	gears.linkedTeethCount = 24;
	app.Step(30);
	const auto angleOf = [](const SceneObject& gear) { return Atan2(gear.LocalRotation().z, gear.LocalRotation().w); };
	EXPECT_GT(angleOf(*small), 0.3f);
	EXPECT_NEAR(angleOf(*large), -angleOf(*small) / 2, 1e-4f);
}

TEST(DecorationsTest, ADialTurnsAsSmoothlyAfterMonths) {
	TestApp app;
	const Ref<RectTransform> dial = RectTransform::New();
	auto& rotator = dial->Add<GUI_ZRotator>();
	rotator.speed = 60 * 3e7f; // months in one frame
	app.Step();
	rotator.speed = 60;
	const Quat before = dial->LocalRotation();
	app.Step();
	EXPECT_NEAR(AngleBetween(before, dial->LocalRotation()), 1, 0.01f);
}
