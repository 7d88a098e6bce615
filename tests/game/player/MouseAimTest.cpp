// How the mouse feels, judged by where things appear on the screen.
#include "engine/input/InputFeed.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "support/GameShootingRange.h"
#include "ui/hud/HUDController.h"

#include <gtest/gtest.h>

namespace {
class MouseAimTest : public testing::Test {
protected:
	MouseAimTest() { range.Arm("laser", "null"); }

	static Vec2 PixelsFromCrosshair(const LevelObjectBase& object) {
		const Vec3 center = object.GetLastKnownPosition(LevelObjectBase::PositionType::EnemyTargetLockingCenter);
		const Vec3 offset = Player::GetViewCam()->ToViewport(center) - HUDController::GetDirectCrosshairVPos();
		return {offset.x * float(Screen::Width()), offset.y * float(Screen::Height())};
	}
	void MoveMouse(Vec2 counts) {
		InputFeed::MouseMove({}, {std::round(counts.x), std::round(counts.y)});
		range.Step(12);
	}

	TestApp app;
	GameWorld world{app};
	ShootingRange range{world};
};
} // namespace

TEST_F(MouseAimTest, ASmallTargetAt40MetersIsHitByAnUnsteadyHand) {
	constexpr float ERROR_COUNTS = 4, COUNTS_PER_PIXEL = 1;
	for (const Vec2 side : {Vec2{1, 1}, {-1, 1}, {-1, -1}, {1, -1}}) {
		Input::RecenterHands();
		world.FlyFor(1);
		const LevelObjectBase& target = range.Place({7 * side.x, 4 * side.y, 40}, 10);
		for (int correction = 0; correction < 6; correction++)
			MoveMouse(PixelsFromCrosshair(target) * COUNTS_PER_PIXEL);
		EXPECT_LT(Length(PixelsFromCrosshair(target)), 2);

		MoveMouse(side * ERROR_COUNTS);
		range.Press(ShootingRange::Left);
		range.Release(ShootingRange::Left);
		world.FlyFor(0.5f);
		EXPECT_EQ(target.CurHealth(), 9) << side.x << ", " << side.y;
	}
}

TEST_F(MouseAimTest, ASmallMovementShowsWithinThreeFrames) {
	const LevelObjectBase& target = range.Place({0, 0, 40}, 10);
	world.FlyFor(1);
	const Vec2 before = PixelsFromCrosshair(target);
	InputFeed::MouseMove({}, {10, 0});
	range.Step(2); // the third is for the display to show it
	EXPECT_GT(before.x - PixelsFromCrosshair(target).x, 2);
}

TEST_F(MouseAimTest, AClickHitsInTheFrameThatReadsIt) {
	const LevelObjectBase& target = range.Place({0, 0, 40}, 10);
	world.FlyFor(1);
	range.Press(ShootingRange::Left);
	EXPECT_LT(target.CurHealth(), 10);
}
