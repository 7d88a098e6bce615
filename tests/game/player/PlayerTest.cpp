#include "game/player/Player.h"

#include "core/helpers/ZELEng.h"
#include "core/runtime/Tick.h"
#include "engine/input/Input.h"
#include "engine/input/MotionSource.h"
#include "engine/resources/Scenes.h"
#include "input/SensorUpdater.h"
#include "persistence/ConfigPersistent.h"
#include "support/GameFlight.h"
#include "support/GameShootingRange.h"
#include "support/TestApp.h"
#include "ui/hud/HUDController.h"
#include "ui/hud/HUDItem.h"

#include <gtest/gtest.h>

namespace {
class PlayerTest : public testing::Test {
protected:
	TestApp app;
	Ref<SceneObject> rig = ZELEng::Inst("Prefabs/PlayerRig");
};
} // namespace

TEST_F(PlayerTest, TheRigOriginLiesOnTheNearPlane) {
	app.Step();
	Player::SetupCamFov(0.2f, 880);
	EXPECT_EQ(Player::GetViewCam()->farPlane, 880);
	EXPECT_TRUE(Near(Player::GetViewCamTForm()->Position(), {0, 0, -0.2f}));
	EXPECT_TRUE(Near(Player::Position(), {}));
	EXPECT_NEAR(Player::PlayerLocalCollisionRegion().y, 0.1274f, 1e-4f);
	EXPECT_NEAR(Player::PlayerLocalCollisionRegion().x, 0.1274f * 16 / 9, 1e-4f);
	EXPECT_EQ(Player::PlayerLocal2NearPlane(), 0);
}

TEST_F(PlayerTest, AnOriginShiftDoesNotCountAsMovement) {
	app.Step();
	rig->SetLocalPosition({1, 2, 300});
	Player::StoreLastPosition(1);
	const Vec3D before = Player::VirtualPosition();
	const double meters = 250;
	Player::ReAlign2WorldOrigo({0, 0, -300}, -meters);
	EXPECT_TRUE(Near(Player::Position(), {1, 2, 0}));
	EXPECT_EQ(Player::VirtualPosition(), before);

	rig->SetLocalPosition({1.5f, 2, 7}); // the aiming velocity ignores forward flight
	Player::StoreLastPosition(0.5f);
	EXPECT_TRUE(Near(Player::SecondVelocity4Aiming(), {1, 0, 0}));
	EXPECT_TRUE(Near(Player::Position_Previous(), {1.5f, 2, 7}));
}

TEST_F(PlayerTest, DisablingTwiceIsHarmless) {
	Player::Activate();
	EXPECT_TRUE(Player::IsPlayerAliveAndActive());
	Player::Disable();
	Player::Disable();
	EXPECT_FALSE(Player::IsPlayerAliveAndActive());
}

// In an app of its own, since it breaks the HUD's icons for good.
TEST(PlayerHistoryTest, ItIsStoredEvenWhenTheHUDIconsFail) {
	TestApp app;
	GameWorld world(app);
	ShootingRange range(world);
	range.Place({0, 0, 40}, 1);
	range.Step();
	for (HUDItem* icon : Scenes::FindFirst<HUDControlRoot>()->Owner().AllBelow<HUDItem>())
		if (icon->LastUpdatedAtFrame == Tick::FrameNumber()) DestroyNow(icon->Owner());
	ASSERT_ANY_THROW(HUDController::UpdateAllHUDIcons(0, 0));

	app.ExpectError("[the HUD's icons]");
	Player::setSpeedByDuration(20, 0);
	range.Step(2);
	EXPECT_FALSE(app.Errors().empty());
	EXPECT_TRUE(Same(Player::Position_Previous(), Player::Position()));
}

namespace {
// A device held at a fixed tilt, in degrees to the right, up and clockwise.
struct HeldStill : MotionSource {
	Vec3 turned;
	Quat Turn(float) override { return HeldDevice(turned.x, turned.y, turned.z); }
};

class SteeredFlight : public testing::Test {
protected:
	SteeredFlight() {
		Input::SetMotion(&device);
		SceneObject::New("sensors")->Add<SensorUpdater>();
		ConfigPersistent::Saved().SetGyroSmoothness(0);
		Fly(12); // behind the menu the tunnel keeps its width
		SensorUpdater::OnResetGameOrientation();
		Player::Activate();
	}
	~SteeredFlight() override { Input::SetMotion(nullptr); }
	void Fly(float seconds) {
		flight.Fly(seconds, [] {
			SensorUpdater::CollectNow();
			Player::DoUpdateTick(1 / 60.0f);
		});
	}
	Vec2 Held(float right, float up, float clockwise = 0) {
		device.turned = {right, up, clockwise};
		Fly(0.5f);
		return Player::PlayerUV();
	}

	HeldStill device;
	Flight flight;
	Ref<SceneObject> rig = ZELEng::Inst("Prefabs/PlayerRig");
};
} // namespace

TEST_F(SteeredFlight, TiltingTheDeviceMovesTheShip) {
	EXPECT_NEAR(Held(20, 0).x, 5, 0.1f);
	EXPECT_NEAR(Held(-10, 0).x, -2.5f, 0.1f);
	const Vec2 atFullDeflection = Held(-50, 60);
	const Vec2 walls = Player::TunnelDimensions().wh;
	EXPECT_TRUE(Near(atFullDeflection, {-walls.x, walls.y})) << atFullDeflection.x << ", " << atFullDeflection.y;

	Player::Disable();
	Fly(0.5f);
	EXPECT_TRUE(Near(Player::PlayerUV(), {}));
	EXPECT_NEAR(Distance(Player::Position(), flight.player().Pos()), 0, 0.01f);
}

TEST_F(SteeredFlight, TheViewTurnsBackToTheMiddleAndLeansWithTheDevice) {
	const auto alongPath = [&](Vec3 direction) { return Inverse(flight.player().Rot()) * direction; };
	Held(20, 20);
	const Vec3 ahead = alongPath(Player::Forward());
	EXPECT_LT(ahead.x, -0.02f);
	EXPECT_LT(ahead.y, -0.02f);
	Held(0, 0, 30);
	EXPECT_GT(alongPath(Player::Up()).x, 0.4f);
}

TEST_F(SteeredFlight, SmoothnessLeavesAPartOfTheDistanceToTheNextFrame) {
	const std::pair<float, float> cases[] = {{0.02f, 0}, {0.4f, 0.2f}, {1, 0.5f}}; // smoothness, part left
	for (const auto& [smoothness, left] : cases) {
		SCOPED_TRACE(smoothness);
		ConfigPersistent::Saved().SetGyroSmoothness(smoothness);
		EXPECT_NEAR(Held(20, 0).x, 5, 0.1f);
		const float start = Player::PlayerUV().x;
		Player::Disable(); // the target jumps to the center, without the sensors' lag
		Player::DoUpdateTick(1 / 60.0f);
		EXPECT_NEAR(Player::PlayerUV().x, start * left, 1e-3f);
		Player::Activate();
	}
}

TEST_F(SteeredFlight, TheSavedRangeAndFlipsApplyToTheNextGame) {
	ConfigPersistentData& saved = ConfigPersistent::Saved();
	saved.SetGyroMovementRange(1);
	saved.SetGyroFlipMovementX(true);
	EXPECT_NEAR(Held(10, 0).x, 2.5f, 0.1f);
	Player::InitNewGameControls();
	EXPECT_NEAR(Held(10, 0).x, -3.5f, 0.1f);
	EXPECT_NEAR(Held(0, 5).y, 1.75f, 0.1f);

	saved.SetGyroMovementRange(0);
	saved.SetGyroFlipMovementY(true);
	Player::InitNewGameControls();
	EXPECT_NEAR(Held(0, 10).y, -1.75f, 0.1f);
}

TEST_F(SteeredFlight, TheAimFlipsMirrorTheCrosshairButNotTheShip) {
	for (const Vec2 sign : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{1, -1}}) {
		ConfigPersistent::Saved().SetGyroFlipTargetingX(sign.x < 0);
		ConfigPersistent::Saved().SetGyroFlipTargetingY(sign.y < 0);
		ConfigPersistent::Saved().SetGyroMovementRange(1);
		Player::InitNewGameControls();
		const Vec2 ship = Held(10, 5);
		EXPECT_TRUE(ship.x > 1 && ship.y > 1);
		const Vec3 crosshair = HUDController::GetDirectCrosshairVPos(); // root-local, since the ship is unarmed
		EXPECT_NEAR(crosshair.x / ship.x, 0.182f * sign.x, 1e-3f);
		EXPECT_NEAR(crosshair.y / ship.y, 0.182f * sign.y, 1e-3f);
	}
}
