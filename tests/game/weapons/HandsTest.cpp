#include "game/weapons/BeamWeapons.h"
#include "game/weapons/WeaponFixture.h"

#include "audio/AudioManager.h"
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Scenes.h"
#include "game/level/enemies/EnemySetup.h"
#include "mesh/KeshMaterial.h"
#include "palette/TextureGenerator.h"
#include "ui/hud/HUDController.h"
#include "visuals/lasers/VolumeLaserManager.h"

#include <algorithm>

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

TEST_F(HandsTest, AHandThatFailsHoldsUpNothingElse) {
	range.Arm("laser", "rocket");
	LevelObjectBase& target = range.Place({0, 0, 10}, 100);
	EnemySetup entry = *target.refOriginalEnemySetupInfo;
	entry.onHitByWeapon_call = [](LevelObjectBase&, DamageType, int, int) { throw std::runtime_error("broken"); };
	target.refOriginalEnemySetupInfo = &entry;
	world.Engine().ExpectError("broken [Laser]");
	Recharge();
	Player::OnClickWeaponHand(true, Left);
	Player::OnClickWeaponHand(true, Right);
	Player::setSpeedByDuration(20, 0);
	range.Step();
	EXPECT_EQ(ShotCount("rocket"), 1);
	EXPECT_TRUE(Same(Player::Position_Previous(), Player::Position())) << "the end of the frame";
	LevelObjectBase::ForceTerminateAllObjects();
}

// Away from the center line the view is tilted, and the direct crosshair is off the middle of the screen.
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

TEST_F(HandsTest, EveryWeaponPlaysItsOwnSoundAndDrawsItsOwnBeams) {
	const struct {
		const char* name;
		AudioTypes sound;
		int beams;
		ColorSet color;
	} ROWS[] = {{"pulser", AudioTypes::pulserShoot, 2, ColorSet::Aqua},
				{"laser", AudioTypes::laserShoot, 3, ColorSet::Red},
				{"particles", AudioTypes::particlesShoot, 0, {}}, // the HUD draws its dots
				{"rocket", AudioTypes::rocketShoot, 1, ColorSet::Green},
				{"missile", AudioTypes::lockTarget, 1, ColorSet::Metallic},
				{"blast", AudioTypes::blastShoot, 1, ColorSet::Red}};
	// Several of the sounds share a clip, so each gets a pitch to tell it by.
	const auto pitchOf = [](AudioTypes sound) { return 1 + float(sound) / 64; };
	for (const auto& row : ROWS)
		AudioManager::RegisterAudio(row.sound, {Load<AudioClip>("Sounds/Laser"), 1, pitchOf(row.sound)});

	for (const auto& row : ROWS) {
		SCOPED_TRACE(row.name);
		range.Arm(row.name, "null");
		range.Place({0, 0, 40}, 1000);
		Recharge();
		range.Press(Left);
		range.Release(Left);
		range.Step(2);

		const auto isPlayingIt = [&](const AudioSource* source) {
			return source->IsPlaying() && source->pitch == pitchOf(row.sound);
		};
		const auto sources = Scenes::FindFirst<AudioManager>()->Owner().AllBelow<AudioSource>();
		EXPECT_EQ(std::ranges::count_if(sources, isPlayingIt), 1);

		const Ref<Texture> glow = TextureGenerator::GetTextureByColor4Type(row.color, LightningCurve::Laser1).texture;
		const auto showsIt = [&](const Renderer* beam) {
			return beam->IsEnabled() && beam->materials[0]->GetTexture(KeshMaterial::Property_LaserTexture) == glow;
		};
		EXPECT_EQ(std::ranges::count_if(VolumeLaserManager::rootLasers().AllBelow<Renderer>(), showsIt), row.beams);
		EXPECT_EQ(VolumeLaser::ActiveCount(), row.beams);
		LevelObjectBase::ForceTerminateAllObjects();
	}
}

TEST_F(HandsTest, AHeldWeaponDealsTheTablesDamageAtTheTablesRateAtEveryLevel) {
	const struct {
		const char* name;
		float damage, damagePerLevel;
		float recharge, rechargePerLevel;
	} ROWS[] = {{"pulser", 1, 0, 0.52f, 0.0052f},
				{"laser", 1, 0.9f, 0.6f, 0.006f},
				{"particles", 1, 2, 0.6f, 0.006f},
				{"blast", 50, 25, 10, 0.3f}};
	for (const auto& row : ROWS) {
		for (int level = 1; level <= 10; ++level) {
			SCOPED_TRACE(row.name + std::to_string(level));
			range.Arm(row.name, "null", level);
			const LevelObjectBase& target = range.Place({0, 0, 10}, 1000);
			Recharge();
			range.Press(Left);
			range.SecondsUntil([&] { return target.CurHealth() < 1000; });
			const int health = target.CurHealth();
			const float damage = std::floor(row.damage + row.damagePerLevel * float(level - 1));
			EXPECT_NEAR(1000 - health, damage, 0.07f * damage); // an explosion fades from the surface it hits
			const float period = range.SecondsUntil([&] { return target.CurHealth() < health; });
			EXPECT_NEAR(period, row.recharge - row.rechargePerLevel * float(level) + FRAME / 2, 0.55f * FRAME);
			range.Release(Left);
			LevelObjectBase::ForceTerminateAllObjects();
		}
	}
}

TEST_F(HandsTest, NoUpgradeWeakensAWeapon) {
	constexpr int HEALTH = 1'000'000'000;
	for (const std::string& name : PlayerWeaponSetups::RefNamesAllWeapons().subspan(1)) {
		int damageAtLevel1 = 0;
		for (const int level : {1, 34, 50, 100}) {
			SCOPED_TRACE(name + std::to_string(level));
			range.Arm(name, "null", level);
			const LevelObjectBase& target = range.Place({0, 0, 20}, HEALTH);
			Recharge();
			for (int press = 0; press < 3; ++press) {
				range.Press(Left);
				world.FlyFor(1);
				range.Release(Left);
			}
			world.FlyFor(2);
			const int damage = HEALTH - target.CurHealth();
			if (level == 1) damageAtLevel1 = damage;
			EXPECT_GT(damageAtLevel1, 0);
			EXPECT_GE(damage, damageAtLevel1);
			LevelObjectBase::ForceTerminateAllObjects();
		}
	}
}

TEST_F(HandsTest, EachPressFiresHoweverShort) {
	const auto click = [] {
		InputFeed::MouseButton(InputFeed::Button::Left, true);
		InputFeed::MouseButton(InputFeed::Button::Left, false);
	};
	for (const std::string& name : PlayerWeaponSetups::RefNamesAllWeapons().subspan(1)) {
		SCOPED_TRACE(name);
		range.Arm(name, "null", 2);
		const LevelObjectBase& target = range.Place({0, 0, 10}, 1000);
		for (int shots = 1; shots <= 3; ++shots) {
			Recharge();
			click();
			range.Step(2); // the press arrives at the end of a frame
			EXPECT_EQ(ShotCount(name), shots);
		}
		world.FlyFor(1);
		EXPECT_LT(target.CurHealth(), 1000);
		EXPECT_EQ(ShotCount(name), 3);
		LevelObjectBase::ForceTerminateAllObjects();
	}

	range.Arm("rocket", "null", 2);
	click();
	click();
	range.Step(2);
	EXPECT_EQ(ShotCount("rocket"), 3 + 2);
}

TEST_F(HandsTest, RocketsAndMissilesHaveTheTablesMagazineAndDamageAtEveryLevel) {
	for (int level = 1; level <= 10; ++level) {
		SCOPED_TRACE(level);
		range.Arm("rocket", "missile", level);
		const LevelObjectBase& target = range.Place({0, 0, 5}, 1000);
		for (int press = 0; press < 25; ++press) {
			range.Press(Left);
			range.Release(Left);
		}
		world.FlyFor(1);
		EXPECT_EQ(1000 - target.CurHealth(), 2 * level * 10);
		LevelObjectBase::ForceTerminateAllObjects();

		std::vector<const LevelObjectBase*> targets;
		range.Press(Right);
		for (int i = 0; i < 12; ++i) {
			targets.push_back(&range.Place({0, 0, 10 + 4 * float(i)}, 1000));
			range.Step();
		}
		range.Release(Right);
		world.FlyFor(1.5f);
		for (int i = 0; i < 12; ++i) EXPECT_EQ(1000 - targets[i]->CurHealth(), i <= level ? 10 * level : 0) << i;
		LevelObjectBase::ForceTerminateAllObjects();
	}
}
