#include "engine/input/InputFeed.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "support/GameShootingRange.h"
#include "visuals/flares/FlareManager.h"

#include <gtest/gtest.h>

TEST(MuzzleFlashTest, ARocketFlashesOnlyWhenItLeavesASlowShipAtAnyFrameRate) {
	GameWorld world;
	ShootingRange range(world);
	range.Arm("rocket", "laser");
	for (const float speed : {0.0f, 65.0f}) {
		Player::setSpeedByDuration(speed, 0);
		for (const int frameRate : {60, 144, 240}) {
			Player::RefillWeaponsFromInGameCollectible();
			world.FlyFor(1);
			InputFeed::MouseButton(InputFeed::Button::Left, true);
			bool flashes = false;
			for (int frame = 0; frame < frameRate / 4; frame++) {
				LevelObjectBase::ForceTerminateAllObjects();
				world.Engine().Step(1, 1.0 / frameRate);
				flashes |= FlareManager::LiveCount() > 0;
			}
			InputFeed::MouseButton(InputFeed::Button::Left, false);
			EXPECT_EQ(flashes, speed == 0) << speed << " m/s, " << frameRate << " frames a second";
		}
	}
}
