// The steps of GameManager::OnLastUpdate, from first to last. Most checks look at a single frame, so they also fail
// when a step runs before the one whose result it needs. The explosions' step is in RunningEffectsTest.
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic.h"
#include "game/player/Player.h"
#include "game/tunnel/Lerper.h"
#include "game/weapons/Projectiles.h"
#include "input/SensorUpdater.h"
#include "mesh/KeshMaterial.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/Player_Pellucor.h"
#include "shapes/MeshSettings.h"
#include "support/GameShootingRange.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/hud/HUDController.h"
#include "ui/hud/HUDItem.h"
#include "ui/screens/PanelManager.h"
#include "visuals/catalog/VisualSettings.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/flares/FlareManager.h"
#include "visuals/lasers/VolumeLaserManager.h"
#include "visuals/world/ReflectionGenerator.h"
#include "visuals/world/RenderManager.h"

#include <gmock/gmock.h>

#include <algorithm>

namespace {
class FrameOrderTest : public testing::Test {
protected:
	static constexpr float FRAME = 1 / 60.0f, SPEED = 30;

	FrameOrderTest() {
		Player::setSpeedByDuration(SPEED, 0);
		range.Step();
	}

	static Vec3 OnScreen(Vec3 world) { return Player::GetViewCam()->ToViewport(world); }

	// The weapon fires in the next frame.
	void PullTrigger(std::string_view weapon) {
		range.Arm(weapon, "null");
		Player::RefillWeaponsFromInGameCollectible();
		Player::OnClickWeaponHand(true, ShootingRange::Left);
	}

	GameWorld world;
	ShootingRange range{world};
};

struct SampleCounter {
	int samples = 0;
	void Count() { ++samples; }
};
} // namespace

TEST_F(FrameOrderTest, WithoutSettingsOnlyNewObjectsAndSensorsAreUpdated) {
	const LevelObject& object = *LevelObjectBase::CreateRootItem("practice", *Logic::CurrentLogic()->logic, {}, {});
	ASSERT_FALSE(object.IsPositionInitialized());
	SampleCounter sensors;
	SensorUpdater::listenOnFinalSensorUpdate().Add<&SampleCounter::Count>(&sensors);
	const Vec3D ship = Player::VirtualPosition();

	GameRuntimeSetup::Get().isInitialized = false;
	range.Step();
	GameRuntimeSetup::Get().isInitialized = true;
	SensorUpdater::listenOnFinalSensorUpdate().Remove<&SampleCounter::Count>(&sensors);

	EXPECT_TRUE(object.IsPositionInitialized());
	EXPECT_EQ(sensors.samples, 1);
	EXPECT_NEAR(Player::VirtualPosition().z, ship.z, 1e-3);
}

TEST_F(FrameOrderTest, ReflectionsAreRenderedBeforeTheShipMoves) {
	const Ref<SceneObject> ship = &Player::instance()->Owner();
	const ReflectionGenerator& probe = ReflectionGenerator::CreateReflectionProbe(ship);
	range.Step();
	EXPECT_NEAR(Distance(probe.Owner().Position(), Player::Position()), SPEED * FRAME, 0.01f);
	Destroy(probe.Owner());
}

TEST_F(FrameOrderTest, PanelsTickAndCarryOutAQueuedSwitch) {
	PanelManager::ShowView_Stacked(PanelManager::common_Empty);
	PanelManager::ShowView_Stacked(PanelManager::common_GameHUD);
	world.WaitForPanel(PanelManager::common_GameHUD, 3);
}

TEST_F(FrameOrderTest, TheModeReportsItsDistanceAndTheShipRidesThePathOfThisFrame) {
	const double meters = Player::PlayerRealMeters();
	const double shownMeters = GUI_GameHUD::instance()->TunnelMeterGizmo();
	InputFeed::Hands().TurnBy({10, 0, 0});
	range.Step();
	EXPECT_NEAR(Player::PlayerRealMeters() - meters, SPEED * FRAME, 0.01);
	EXPECT_NEAR(GUI_GameHUD::instance()->TunnelMeterGizmo() - shownMeters, SPEED * FRAME, 0.01);

	const float offset = Player::PlayerUV().x;
	EXPECT_GT(offset, 0.1f) << "steered by this frame's sensor samples";
	EXPECT_NEAR(Distance(Player::Position(), Player::PathLerper()->Pos()), offset, 0.01f);
}

TEST_F(FrameOrderTest, EnemyLasersMoveOnce) {
	const auto& laser = Projectiles::ShootPlayerWithLaser(Player::Position() + Player::Forward() * 60, 0);
	const float ahead = OnScreen(laser.curPos_HeadOfTheLaser).z;
	range.Step();
	EXPECT_NEAR(ahead - OnScreen(laser.curPos_HeadOfTheLaser).z, (laser.speed + SPEED) * FRAME, 0.01f);
	Projectiles::Remove(laser);
	EXPECT_EQ(VolumeLaser::ActiveCount(), 0);
}

TEST_F(FrameOrderTest, WeaponsFireAfterTheObjectsSoAKillIsRemovedInTheNextFrame) {
	LevelObjectBase& target = range.Place({0, 0, 40}, 1);
	PullTrigger("laser");
	range.Step();
	EXPECT_FALSE(target.IsAlive());
	EXPECT_THAT(LevelObjectBase::activeMoverItems(), testing::Contains(&target));
	range.Step();
	EXPECT_THAT(LevelObjectBase::activeMoverItems(), testing::Not(testing::Contains(&target)));
}

TEST_F(FrameOrderTest, ABeamAndItsFlareAreNeverAFrameBehindTheWeapon) {
	PullTrigger("blast");
	InputFeed::Hands().TurnBy({20, 10, 0});
	for (int frame = 0; frame < 5; ++frame) {
		range.Step();
		std::vector<Renderer*> beams = VolumeLaserManager::rootLasers().AllBelow<Renderer>();
		std::erase_if(beams, [](const Renderer* beam) { return !beam->IsEnabled(); });
		ASSERT_EQ(beams.size(), 1u) << frame;
		const Vec3 muzzle = OnScreen(beams[0]->Owner().Children()[0]->Position());
		EXPECT_LT(Distance(muzzle, {0.5f, 0.075f, VolumeLaser::SafeNearPlane()}), 0.01f) << frame;
		const auto flares = FlareManager::rootScreenEffectLayer().Children();
		EXPECT_TRUE(std::ranges::any_of(flares, [](const Ref<SceneObject>& flare) { return flare->IsActive(); }));
		EXPECT_EQ(FlareManager::LiveCount(), 13);
	}
	Player::ForceKillAllWeaponEffects();
	range.Step();
	EXPECT_EQ(FlareManager::LiveCount(), 0);
}

TEST_F(FrameOrderTest, ANewTargetGetsItsMarkerInTheSameFrame) {
	const LevelObjectBase& target = range.Place({4, 3, 20}, 1);
	range.Step();
	const Vec3 wanted = OnScreen(target.GetLastKnownPosition(LevelObjectBase::PositionType::EnemyTargetLockingCenter));
	const auto marksIt = [&](HUDItem* icon) {
		const Vec3 shown = OnScreen(icon->Owner().Position());
		return icon->IsVisible() && Length(Vec2{shown.x - wanted.x, shown.y - wanted.y}) < 1e-3f;
	};
	EXPECT_TRUE(std::ranges::any_of(Scenes::FindFirst<HUDControlRoot>()->Owner().AllBelow<HUDItem>(), marksIt));
}

TEST_F(FrameOrderTest, ATargetLosesItsMarkerInTheFrameInWhichAFatalMissileLeaves) {
	LevelObjectBase& target = range.Place({0, 0, 40}, 1);
	PullTrigger("missile");
	range.Step();
	EXPECT_THAT(HUDController::GetActiveTargets_Refs(), testing::Contains(&target));
	Player::OnClickWeaponHand(false, ShootingRange::Left);
	range.Step();
	EXPECT_THAT(HUDController::GetActiveTargets_Refs(), testing::Not(testing::Contains(&target)));
}

TEST_F(FrameOrderTest, MaterialsAreDimmedByTheFlaresOfThisFrameAndAForgottenFlareEnds) {
	const Ref<Material> material = New<Material>();
	RenderManager::RegisterMaterial(material, AutoUpdateFlags::WorldCamera);
	int id = 0;
	FlareGroups::GetIDOrUpdate(id, {.groupTypeName = std::string(FlareGroups::GroupName_NearClipLaser),
									.wpos = Player::Position() + Player::Forward() * 2,
									.groupGlobalScale = 1,
									.groupBrightness = 1,
									.camDirectionDotForFading_ONE_No_Fading = 1});
	range.Step();
	EXPECT_LT(material->GetFloat(KeshMaterial::Property_HDR), 0.8f);
	range.Step();
	EXPECT_EQ(material->GetFloat(KeshMaterial::Property_HDR), 1);
	EXPECT_EQ(FlareGroups::Find(id), nullptr);
	RenderManager::UnregisterMaterial(material);
}

TEST_F(FrameOrderTest, TheOutOfLevelCountDecaysByOnePerFrame) {
	GameManager::ErrorControls();
	for (const int count : {1, 0, 0}) {
		range.Step();
		EXPECT_EQ(GameManager::outOfLevelCounter(), count);
	}
}

TEST_F(FrameOrderTest, TheHistoryHoldsTheFinalPoseOfTheFrame) {
	InputFeed::Hands().TurnBy({10, 0, 0});
	range.Step();
	EXPECT_TRUE(Same(Player::Position_Previous(), Player::Position()));
	EXPECT_GT(Player::TickVelocity4Aiming().x, 0.1f);
}

TEST_F(FrameOrderTest, TwoFatalHitsInOneFrameAreOneDeathAfterTheWeaponsHadTheirTurn) {
	Player::setSpeedByDuration(0, 0);
	range.Place({0, 0, 20}, 1);
	PullTrigger("laser");
	GUI_GameHUD::instance()->SetCurShield(1);
	for (int i = 0; i < 2; ++i) Projectiles::ShootPlayerWithLaser(Player::Position() + Player::Forward() * 1.2f, 1);
	range.Step();
	EXPECT_FALSE(Player::IsPlayerAliveAndActive());
	EXPECT_EQ(GUI_GameHUD::instance()->CurShield(), -1);
	EXPECT_EQ(GameManager::GetKilledEnemiesInLevel().GetOrValue("practice", 0), 1);
	world.WaitForPanel("score");
	EXPECT_EQ(GameManager::Progress().GamesFinishedDiedCount(), 1);
}
