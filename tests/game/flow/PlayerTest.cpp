#include "game/flow/Player.h"

#include "core/helpers/ZELEng.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

class PlayerTest : public testing::Test {
protected:
	TestApp app;
	Ref<SceneObject> rig = ZELEng::Inst("Prefabs/PlayerRig");
};

TEST_F(PlayerTest, TheViewLooksFromTheNearPlane) {
	app.Step();
	Player::SetupCamFov(0.2f, 880);
	EXPECT_EQ(Player::GetViewCam()->farPlane, 880);
	EXPECT_TRUE(Near(Player::GetViewCamTForm()->Position(), {0, 0, -0.2f}));
	EXPECT_TRUE(Near(Player::Position(), {}));
}

TEST_F(PlayerTest, MovingTheWorldIsNoMovement) {
	app.Step();
	rig->SetLocalPosition({1, 2, 300});
	Player::StoreLastPosition(1);
	const Vec3D before = Player::VirtualPosition();
	const double meters = 250;
	Player::ReAlign2WorldOrigo({0, 0, -300}, -meters);
	EXPECT_TRUE(Near(Player::Position(), {1, 2, 0}));
	EXPECT_EQ(Player::VirtualPosition(), before);

	rig->SetLocalPosition({1.5f, 2, 7}); // flight ahead doesn't count for those who aim
	Player::StoreLastPosition(0.5f);
	EXPECT_TRUE(Near(Player::SecondVelocity4Aiming(), {1, 0, 0}));
	EXPECT_TRUE(Near(Player::Position_Previous(), {1.5f, 2, 7}));
}

TEST_F(PlayerTest, OnlyChangesOfActivityCount) {
	Player::Activate();
	EXPECT_TRUE(Player::IsPlayerAliveAndActive());
	Player::Disable();
	Player::Disable();
	EXPECT_FALSE(Player::IsPlayerAliveAndActive());
}
