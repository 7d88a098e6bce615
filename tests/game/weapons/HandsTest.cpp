#include "game/weapons/BeamWeapons.h"
#include "game/weapons/WeaponFixture.h"

#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "ui/hud/HUDController.h"

using HandsTest = WeaponFixture;

static const std::string& HeldIn(int hand) { return Player::GetWeaponByHandIndex(hand).weaponRefName; }

TEST_F(HandsTest, LockedAndDoubledWeaponsLeaveTheHandEmpty) {
	Player::SetupWeapons("laser", "rocket");
	EXPECT_FALSE(Player::HasWeapons());
	range.Arm("laser", "laser");
	EXPECT_EQ(HeldIn(Left), "laser");
	EXPECT_EQ(HeldIn(Right), "null");
	EXPECT_FALSE(Player::OnClickWeaponHand(true, Right));
}

TEST_F(HandsTest, AnInactivePlayerCanReleaseButNotPress) {
	range.Arm("laser", "rocket");
	EXPECT_TRUE(Player::OnClickWeaponHand(true, Left));
	Player::Disable();
	EXPECT_FALSE(Player::OnClickWeaponHand(true, Right));
	EXPECT_TRUE(Player::OnClickWeaponHand(false, Left));
	EXPECT_FALSE(Player::GetWeaponByHandIndex(Left).IsFireActive());
}

TEST_F(HandsTest, BothHandsFireAtOnce) {
	range.Arm("laser", "rocket");
	const LevelObjectBase& target = range.Place({0, 0, 10}, 100);
	Recharge();
	range.Press(Left);
	range.Press(Right);
	world.FlyFor(1);
	EXPECT_EQ(target.CurHealth(), 100 - 2 * 1 - 10);
}

// Away from the centre line the view is tilted, and the direct crosshair is off the middle of the screen.
TEST_F(HandsTest, EveryWeaponHitsWhatItsCrosshairCovers) {
	InputFeed::Hands().TurnBy({10, 6, 0});
	world.FlyFor(1);
	for (const std::string& name : PlayerWeaponSetups::RefNamesAllWeapons().subspan(1)) {
		SCOPED_TRACE(name);
		range.Arm("null", name);
		range.Step();
		const Vec3 crosshair =
			name == "blast" ? HUDController::GetNoseCrosshairVPos() : HUDController::GetDirectCrosshairVPos();
		EXPECT_EQ(crosshair.x > 0.55f, name != "blast");
		const Vec3 point = Player::GetViewCam()->FromViewport({crosshair.x, crosshair.y, 20});
		const LevelObjectBase& target = range.Place(Inverse(Player::Orientation()) * (point - Player::Position()), 100);
		Recharge();
		range.Press(Right);
		range.Step(3);
		range.Release(Right);
		range.SecondsUntil([&] { return target.CurHealth() < 100; });
		EXPECT_EQ(ShotCount(name), 1);
		LevelObjectBase::ForceTerminateAllObjects();
	}
}

TEST_F(HandsTest, TheEndOfAGameLeavesNothingFiring) {
	for (const std::string& name : PlayerWeaponSetups::RefNamesAllWeapons().subspan(1)) {
		SCOPED_TRACE(name);
		Player::Activate();
		range.Arm(name, "null");
		range.Place({0, 0, 30}, 1000);
		Recharge();
		Player::OnClickWeaponHand(true, Left);
		range.Step(3);
		GameManager::forceEndGame();
		EXPECT_EQ(VolumeLaser::ActiveCount(), 0);
		EXPECT_EQ(HUDController::LockedCount(), 0);
		EXPECT_FALSE(Player::GetWeaponByHandIndex(Left).IsFireActive());

		Player::Activate();
		const LevelObjectBase& next = range.Place({0, 0, 5}, 1000);
		world.FlyFor(0.5f);
		EXPECT_EQ(next.CurHealth(), 1000);
		LevelObjectBase::ForceTerminateAllObjects();
	}
}
