// What decides a fight must catch the player's eye.
#include "engine/render/Graphics.h"
#include "game/level/objects/LevelObjectBase.h"
#include "support/GameShootingRange.h"
#include "support/TestImages.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {
struct FightVisibilityTest : testing::Test {
	TestApp app{DrawingSettings(1920, 1080)};
	GameWorld world{app};
	ShootingRange range{world};

	// Steps a frame and counts its pixels that are nearly white.
	int WhitePixels() {
		range.Step();
		return int(std::ranges::count_if(Graphics::Running()->Read().colors,
										 [](Color32 c) { return std::min({c.r, c.g, c.b}) > 200; }));
	}
};
} // namespace

TEST_F(FightVisibilityTest, AKilledEnemyFlashes) {
	LevelObjectBase& target = range.Place({0, 0, 20}, 1, "pyramid");
	range.Step(60);
	const int alive = WhitePixels();
	target.CauseDamage(DamageType::Laser, 1);
	EXPECT_GT(WhitePixels(), alive + 1500);
}
