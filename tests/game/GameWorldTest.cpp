#include "support/GameWorld.h"

#include "game/player/Player.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

TEST(GameWorldTest, AClickLeadsIntoArtModeAndAnotherBack) {
	GameWorld world;
	world.StartArtMode().FlyFor(12);
	EXPECT_NEAR(Player::CurSpeed(), 48, 1);
	world.Tap("Exit").WaitForPanel("mainmenu");
}
