#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "game/weapons/Projectiles.h"
#include "game/weapons/WeaponFixture.h"
#include "ui/hud/GUI_GameHUD.h"

namespace {
class EnemyLaserTest : public WeaponFixture {
protected:
	EnemyLaserTest() { GUI_GameHUD::instance()->SetCurShield(100); }
	~EnemyLaserTest() override {
		LevelObjectBase::ForceTerminateAllObjects(); // the level spawns objects while the ship flies
		range.SecondsUntil([] { return Projectiles::activeProjectiles().empty(); });
		EXPECT_EQ(VolumeLaser::ActiveCount(), 0);
	}

	static const Projectiles::Projectile& ShootFrom(Vec3 offset, int difficulty = 0) {
		return Projectiles::ShootPlayerWithLaser(Player::Position() + Player::Orientation() * offset, difficulty);
	}
	static int HitsTaken() { return 100 - GUI_GameHUD::instance()->CurShield(); }
};
} // namespace

TEST_F(EnemyLaserTest, ALaserHitsAStillPlayerOnce) {
	EXPECT_FLOAT_EQ(ShootFrom({3, 2, 30}).speed, 30);
	EXPECT_FLOAT_EQ(ShootFrom({-3, 2, 30}, 5).speed, 100);
	EXPECT_FLOAT_EQ(ShootFrom({3, -2, 30}, 1).speed, 100); // passes in the same frame as the one before
	world.FlyFor(0.5f);
	EXPECT_EQ(HitsTaken(), 2);
	EXPECT_EQ(Projectiles::activeProjectiles().size(), 1u);
	world.FlyFor(1);
	EXPECT_EQ(HitsTaken(), 3);
}

TEST_F(EnemyLaserTest, EveryLaserGlows) {
	for (int shot = 0; shot < 150; ++shot) {
		const Projectiles::Projectile& laser = ShootFrom({0, 0, 30});
		EXPECT_NE(laser.volumeLaser->LaserRenderer().Color(), ColorSet::Gray);
		Projectiles::Remove(laser);
	}
}

TEST_F(EnemyLaserTest, ALaserThatOutlivesTheRunHurtsNoMore) {
	ShootFrom({0, 0, 30});
	Player::Disable();
	world.FlyFor(2);
	EXPECT_EQ(HitsTaken(), 0);
	Player::Activate();
}

TEST_F(EnemyLaserTest, SteeringAwayDodgesIt) {
	ShootFrom({0, 0, 30});
	InputFeed::Hands().TurnBy({5, 0, 0});
	world.FlyFor(2);
	EXPECT_EQ(HitsTaken(), 0);
}

TEST_F(EnemyLaserTest, NoSpeedLetsALaserSkipTheShip) {
	constexpr int SHOTS = 20;
	Player::setSpeedByDuration(90, 0);
	range.Step(2);
	for (int i = 0; i < SHOTS; ++i) ShootFrom({0, 0, 20 + 0.25f * float(i)}, 1);
	range.Step(8);
	Player::setSpeedByDuration(0, 0);
	EXPECT_EQ(HitsTaken(), SHOTS);
}

TEST_F(EnemyLaserTest, TheLeadFollowsTheShipAfterATurnAndRoll) {
	SceneObject& rig = Player::instance()->Owner();
	rig.SetLocalRotation(Euler({0, 90, 90}));
	Player::StoreLastPosition(FRAME);
	rig.SetLocalPosition(Player::Position() + Player::Right() * 0.1f);
	Player::StoreLastPosition(FRAME);
	const Vec3 direction = ShootFrom({0, 0, 30}).curFlyingNormal;
	EXPECT_NEAR(Dot(direction, Player::Right()), 0.1f / (30 * FRAME), 1e-3f); // it keeps up sideways
	EXPECT_NEAR(Dot(direction, Player::Up()), 0, 1e-3f);
}

TEST_F(EnemyLaserTest, LasersThatCannotMeetThePlayerAreStillRemoved) {
	const Vec3 target{0, 0, 10};
	for (const Vec3 tooFast : {Vec3{1, 0, 0}, Vec3{2, 0, 0}, Vec3{0, 0, 2}})
		EXPECT_TRUE(Same(Projectiles::calcPredictHitPos({}, 1, target, tooFast), target));

	Player::setSpeedByDuration(60, 0);
	EXPECT_GT(Dot(ShootFrom({1, 0, 1}).curFlyingNormal, Player::Forward()), 0.9f); // flies off ahead
	Player::setSpeedByDuration(0, 0);
}
