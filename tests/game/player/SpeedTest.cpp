#include "engine/base/PerApp.h"
#include "game/player/Player.h"

#include <gtest/gtest.h>

namespace {
class SpeedTest : public testing::Test {
protected:
	SpeedTest() { Player::setSpeedByChangeSpeed(20, 500); }
	~SpeedTest() override { DropPerApp(); }
	static float After(double seconds) {
		CameraController::OnTickAlways(seconds);
		return Player::CurSpeed();
	}
};
} // namespace

TEST_F(SpeedTest, RampsLandExactlyOnTheirTarget) {
	Player::setSpeedByChangeSpeed(100, 30);
	EXPECT_FLOAT_EQ(After(2), 80);
	EXPECT_EQ(After(1), 100);
	EXPECT_EQ(After(1), 100);
	Player::setSpeedByChangeSpeed(20, 100);
	EXPECT_FLOAT_EQ(After(0.5), 50);
	EXPECT_EQ(After(0.5), 20);
	Player::setSpeedByDuration(30, 0.6f);
	EXPECT_NEAR(After(0.3), 25, 1e-4f);
	Player::setSpeedByDuration(10, 0); // interrupts the ramp
	EXPECT_EQ(After(1), 10);
}

TEST_F(SpeedTest, ARateOf500Jumps) {
	Player::setSpeedByChangeSpeed(40, 500);
	EXPECT_EQ(Player::CurSpeed(), 40);
	Player::setSpeedByChangeSpeed(50, 499);
	EXPECT_EQ(Player::CurSpeed(), 40);
	EXPECT_EQ(Player::TargetSpeed(), 50);
}

TEST_F(SpeedTest, AMinimumNeverSlowsDown) {
	Player::setMinimumSpeed(10);
	EXPECT_EQ(After(1), 20);
	Player::setMinimumSpeed(30);
	EXPECT_EQ(After(1), 30);
}
