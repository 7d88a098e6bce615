#include "game/weapons/ProjectileWeapons.h"

#include "engine/input/InputFeed.h"
#include "game/weapons/WeaponFixture.h"

#include <utility>

using ProjectileWeaponsTest = WeaponFixture;

TEST_F(ProjectileWeaponsTest, APulseDealsOneDamageAtAnyLevel) {
	range.Arm("pulser", "null", 10);
	const LevelObjectBase& target = range.Place({0, 0, 10}, 3);
	Recharge();
	range.Press(Left);
	range.Release(Left);
	EXPECT_EQ(VolumeLaser::ActiveCount(), 2);
	world.FlyFor(1);
	EXPECT_EQ(target.CurHealth(), 2);
	EXPECT_EQ(VolumeLaser::ActiveCount(), 0);
}

TEST_F(ProjectileWeaponsTest, ABoostRaisesTheRateOfFire) {
	const auto shotsPerMinute = [&](int level) {
		range.Arm("pulser", "null", level);
		const int before = ShotCount("pulser");
		range.Press(Left);
		world.FlyFor(60);
		range.Release(Left);
		return ShotCount("pulser") - before;
	};
	EXPECT_EQ(shotsPerMinute(1), 116);
	EXPECT_EQ(shotsPerMinute(2), 117);
}

TEST_F(ProjectileWeaponsTest, ARestStoresNoShots) {
	range.Arm("pulser", "null");
	world.FlyFor(60);
	range.Press(Left);
	EXPECT_EQ(ShotCount("pulser"), 1) << "at once";
	world.FlyFor(0.48f);
	EXPECT_EQ(ShotCount("pulser"), 1);
	world.FlyFor(0.05f);
	EXPECT_EQ(ShotCount("pulser"), 2);
}

TEST_F(ProjectileWeaponsTest, NoDisplayAllowsMoreThan60ShotsASecond) {
	range.Arm("pulser", "null", 100); // recharges in a hundredth of a second
	InputFeed::MouseButton(InputFeed::Button::Left, true);
	for (const int rate : {60, 144, 240}) {
		const int before = ShotCount("pulser");
		world.Engine().Step(5 * rate, 1.0 / rate);
		EXPECT_NEAR(ShotCount("pulser") - before, 5 * 60, 2) << rate;
	}
	InputFeed::MouseButton(InputFeed::Button::Left, false);
}

TEST_F(ProjectileWeaponsTest, APulseSpeedsUpWithTheShipAndEndsOutOfRange) {
	range.Arm("pulser", "null");
	const auto& bullets = Weapon<PlayerWeapon_Pulser>("pulser").Bullets();
	Recharge();
	range.Press(Left);
	range.Release(Left);
	ASSERT_EQ(bullets.size(), 1u);
	EXPECT_FLOAT_EQ(bullets[0].myLaunchSpeed, 38.8f);
	for (const float speed : {10.0f, 0.0f}) {
		Player::setSpeedByDuration(speed, 0);
		range.Step();
		EXPECT_FLOAT_EQ(bullets[0].myLaunchSpeed, 48.8f);
	}
	EXPECT_NEAR(range.SecondsUntil([&] { return bullets.empty(); }), 100 / 48.8f, 0.1f);
}

TEST_F(ProjectileWeaponsTest, ARocketSpendsItsDamageOnOneObjectAfterAnother) {
	range.Arm("null", "rocket");
	const LevelObjectBase& first = range.Place({0, 0, 8}, 4);
	const LevelObjectBase& second = range.Place({0, 0, 14}, 10);
	range.Press(Right);
	world.FlyFor(2);
	EXPECT_FALSE(first.IsAlive());
	EXPECT_EQ(second.CurHealth(), 4);
}

TEST_F(ProjectileWeaponsTest, EachPressTakesOneRocketAndOnlyItemsRefill) {
	range.Arm("null", "rocket", 2);
	const auto& rocket = Weapon<PlayerWeapon_Rocket>("rocket");
	for (const int left : {3, 2, 1, 0, 0}) {
		range.Press(Right);
		world.FlyFor(0.5f);
		range.Release(Right);
		EXPECT_EQ(rocket.RocketsLeft(), left);
	}
	range.Step();
	for (const int left : {2, 4, 4}) {
		Recharge();
		EXPECT_EQ(rocket.RocketsLeft(), left);
	}
}

TEST_F(ProjectileWeaponsTest, AnOriginShiftMovesBothEndsOfTheSweep) {
	range.Arm("null", "rocket");
	range.Press(Right);
	range.Step(5);
	const BaseBullet& rocket = Weapon<PlayerWeapon_Rocket>("rocket").Rockets().at(0);
	const BaseBullet before = rocket;
	const Vec3 offset{0, 0, -64};
	Player::ReAlign2WorldOrigo(offset, 0);
	EXPECT_TRUE(Same(rocket.flyPos, before.flyPos + offset));
	EXPECT_TRUE(Same(rocket.prevPos, before.prevPos + offset));
	Player::ReAlign2WorldOrigo(-offset, 0);
}

TEST_F(ProjectileWeaponsTest, ALateFrameOfAFastDisplayThrowsNoShotBack) {
	range.Arm("null", "rocket");
	Player::setSpeedByDuration(65, 0);
	InputFeed::MouseButton(InputFeed::Button::Right, true);
	float distance = 0;
	for (const int refreshes : {1, 1, 2, 1, 3, 1}) {
		world.Engine().Step(1, refreshes / 144.0);
		const BaseBullet& rocket = Weapon<PlayerWeapon_Rocket>("rocket").Rockets().at(0);
		const float before = std::exchange(distance, Distance(rocket.ShownPos(), Player::Position()));
		EXPECT_GT(distance, before);
	}
	InputFeed::MouseButton(InputFeed::Button::Right, false);
}
