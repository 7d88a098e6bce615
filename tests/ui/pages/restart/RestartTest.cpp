// In a folder of its own, because it starts the program more than once.
#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/PlayerManager.h"
#include "support/GameDataFolder.h"
#include "support/GamePages.h"
#include "ui/pages/SelectedLevel.h"

#include <gtest/gtest.h>

TEST(RestartTest, PurchasesRecordsAndSettingsAreStillThere) {
	const GameDataFolder folder;
	DropPerApp(); // the folder marks the game as set up, but here it must boot by itself
	AppSettings settings = TestApp::Quiet();
	settings.data = folder.path;
	int hiScore = 0, credits = 0;
	{
		TestApp app(settings);
		GameWorld world(app);
		PlayerManager::Default()->SetCredits(300);
		world.OpenLevel("level_thriller").Tap("Continue").Tap("LeftHand/Next");
		world.Tap("LeftHand/Upgrade").Tap("LeftHand/Upgrade").Tap("Swap");
		world.Tap("WeaponSelection/Continue").WaitForPanel("gamehud").FlyFor(4);
		GameManager::ExitGameDuringPlay();
		world.WaitForPanel("score").ReturnToMenu().Tap("MainMenu/Config");
		world.Tap("Music", {0.2f, 0.5f}).Tap("EffectsDown").Tap("ControlsTab");
		world.Tap("Range", {0.8f, 0.5f}).Tap("Smoothness", {0.4f, 0.5f}).Tap("Controls/Rate", {0.1f, 0.5f});
		world.Tap("FlipMoveX").Tap("FlipMoveY").Tap("FlipAimX").Tap("FlipAimY").Tap("SocialTab").Tap("Service");
		hiScore = SelectedLevel::Record().HiScore();
		credits = PlayerManager::Default()->Credits();
		ASSERT_GT(hiScore, 0);
	}
	TestApp app(settings);
	GameWorld world(app);
	EXPECT_EQ(PlayerManager::Default()->Credits(), credits);
	EXPECT_EQ(SelectedLevel::Record().HiScore(), hiScore);
	world.Tap("Start").Tap("LevelSelection/Continue");
	EXPECT_EQ(world.TextOf("RightHand/Name"), "LASER");
	EXPECT_EQ(world.TextOf("RightHand/Power/Value"), "2");

	const ConfigPersistentData& config = ConfigPersistent::Saved();
	EXPECT_NEAR(config.MusicVolume(), 0.2f, 0.01f);
	EXPECT_FLOAT_EQ(config.SfxVolume(), 0.9f);
	EXPECT_NEAR(config.GyroMovementRange(), 0.8f, 0.01f);
	EXPECT_NEAR(config.GyroSmoothness(), 0.4f, 0.01f);
	EXPECT_EQ(config.GyroRate(), 30);
	EXPECT_TRUE(config.GyroFlipMovementX() && config.GyroFlipMovementY());
	EXPECT_TRUE(config.GyroFlipTargetingX() && config.GyroFlipTargetingY());
	EXPECT_TRUE(config.IsSocialDisabled());
}

TEST(RestartTest, TheNextDaysFirstMenuOffersTheDailyBonusOnce) {
	const GameDataFolder folder;
	DropPerApp();
	AppSettings settings = TestApp::Quiet();
	settings.data = folder.path;
	const struct {
		int day, credits;
	} starts[] = {{0, 0}, {1, 500}, {1, 500}};
	for (const auto& start : starts) {
		TestApp app(settings);
		Clock::SetUtc(Clock::Utc() + start.day * 24 * 3600);
		GameWorld world(app);
		if (world.FlyFor(3).CanTap("Overlay/Maybe")) world.Tap("Overlay/Maybe");
		EXPECT_EQ(PlayerManager::Default()->Credits(), start.credits) << "day " << start.day;
	}
}
