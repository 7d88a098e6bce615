#include "persistence/PlayerManager.h"
#include "support/GamePages.h"

#include <gmock/gmock.h>

TEST(FirstStartTest, ANewPlayersFirstCoinLeadsIntoTheTutorialForFree) {
	TestApp app;
	GameWorld world(app);
	world.FlyFor(3);
	EXPECT_EQ(world.TextOf("Coins"), "INSERT COINS");
	EXPECT_FALSE(world.CanTap("MainMenu/Start"));
	EXPECT_FALSE(world.CanTap("MainMenu/Config"));
	world.Tap("Coins");
	EXPECT_EQ(world.TextOf("Coins"), "Credit  1");
	world.Tap("Start").WaitForPanel("countdown");
	EXPECT_EQ(GameManager::Progress().LastPlayedLevelRefName(), "level_tutorial");
	EXPECT_EQ(PlayerManager::Default()->Credits(), 1);
	EXPECT_FALSE(world.FlyFor(0.5f).CanTap("Coins"));

	// Back at the menu, a hint leads to the controls, once.
	world.ReturnToMenu().Tap("ConfigHint").FlyFor(1);
	EXPECT_TRUE(world.CanTap("Calibrate"));
	world.Tap("GeneralTab").ReturnToMenu().FlyFor(1);
	EXPECT_FALSE(world.CanTap("ConfigHint"));
	EXPECT_TRUE(world.CanTap("MainMenu/Config"));
}

TEST(FirstStartTest, ArrowsPointOnlyABrandNewPlayerToTheCoinSlot) {
	TestApp app;
	GameWorld world(app);
	EXPECT_FALSE(IsShown(world.FlyFor(6).Element("ArrowLeft")));
	EXPECT_TRUE(IsShown(world.FlyFor(1.5f).Element("ArrowLeft")));
	EXPECT_FALSE(IsShown(world.Tap("Coins").Element("ArrowLeft")));
}

TEST(FirstStartTest, WithoutAVideoServiceNoTipMentionsAds) {
	TestApp app;
	GameWorld world(app);
	std::vector<std::string> tips;
	for (int game = 0; game < 60; game++) { // in order at first, then at random
		tips.push_back(StartCountdown(world, "level_thriller").TextOf("Countdown/Tip"));
		world.Tap("Countdown/Cancel").WaitForPanel("score");
	}
	EXPECT_EQ(tips[0], "Hold your Device steady");
	EXPECT_EQ(tips[1], "Score gives you Credits!");
	EXPECT_EQ(tips[9], "Collision Kill gives reduced Score");
	EXPECT_THAT(tips, testing::Not(testing::Contains("Watch Ads to get Bonuses")));
}
