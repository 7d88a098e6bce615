// What decides a fight must catch the player's eye.
#include "engine/render/Graphics.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "support/GameShootingRange.h"
#include "support/TestImages.h"
#include "visuals/lasers/PooledLaser.h"
#include "visuals/lasers/VolumeLaser.h"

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

TEST_F(FightVisibilityTest, ADistantShotIsMoreThanASpeck) {
	range.Step(60);
	const int empty = WhitePixels();
	const PooledLaser shot = TakeLaser(ColorSet::Red);
	const Mat4 view = Player::GetViewCamTForm()->ToWorld();
	shot->SetNewCoords(TransformPoint(view, {0, 5, 40}), TransformPoint(view, {0, 5, 39.5f}), 1, 1);
	EXPECT_GT(WhitePixels(), empty + 30);
}
