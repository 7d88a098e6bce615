#include "game/tunnel/TurnSetup.h"
#include "game/tunnel/Lerper.h"

#include <gtest/gtest.h>

TEST(TurnSetupTest, ClampsLengthAndAngles) {
	const std::pair<float, float> lengths[] = {{0, 25}, {10, 20}, {50, 50}, {120, 98}};
	for (const auto& [asked, given] : lengths) EXPECT_EQ(TurnSetup::NewTurn_Straight(asked)->Length(), given);

	const Vec3 strength{12, 21, 30}, all{1, 1, 1};
	EXPECT_TRUE(Near(TurnSetup::NewGameTurn(all, strength, 27, 0)->ToEuler(), {24, 42, 60}));
	EXPECT_TRUE(Near(TurnSetup::NewGameTurn(all, strength, 81, 0)->ToEuler(), {48, 60, 70}));
	EXPECT_TRUE(Near(TurnSetup::NewGameTurn(-all, strength, 81, 0)->ToEuler(), {-48, -60, -70}));
	EXPECT_EQ(TurnSetup::NewTurn_RollCW(15, 0)->roll, -15);
}

TEST(TurnSetupTest, ReturnsToThePoolWithItsLastReference) {
	const int idle = TurnSetup::Pool().IdleCount();
	{
		const auto turn = TurnSetup::NewTurn_Straight(0), shared = turn;
		EXPECT_EQ(TurnSetup::Pool().IdleCount(), std::max(idle - 1, 0));
	}
	EXPECT_EQ(TurnSetup::Pool().IdleCount(), std::max(idle, 1));
}

TEST(TurnSetupTest, SteersBackToTheOriginHeight) {
	Lerper lerper;
	Vec3 turn;
	float height;
	const auto steerFrom = [&](Vec3 position, Quat rotation) {
		lerper.point.pos = position;
		lerper.point.SetRot(rotation);
		TurnSetup::CalcHeadingPitchRoll2WorldCenter(lerper, turn, height);
	};
	steerFrom({3, 100, 7}, Quat());
	EXPECT_EQ(height, 100);
	EXPECT_NEAR(turn.x, 45, 0.01f); // down
	EXPECT_NEAR(turn.y, 0, 0.01f);

	steerFrom({}, Euler({-90, 0, 0})); // straight up: forward along z
	EXPECT_NEAR(turn.x, 90, 0.1f);

	steerFrom({}, Euler({0, 0, 350}));
	EXPECT_NEAR(turn.z, 10, 0.01f);
	steerFrom({}, Euler({0, 0, 10}));
	EXPECT_NEAR(turn.z, -10, 0.01f);
}
