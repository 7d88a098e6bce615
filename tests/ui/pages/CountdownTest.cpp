#include "engine/canvas/Text.h"
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "input/SensorCalibration.h"
#include "persistence/Player_Pellucor.h"
#include "support/GamePages.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/pages/GUI_LevelCountdown.h"
#include "ui/screens/PanelManager.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {
class CountdownTest : public testing::Test {
protected:
	// The numbers shown until the level starts, and the seconds that took.
	std::pair<std::string, float> Count() {
		std::string numbers;
		int frames = 0;
		for (; PanelManager::IsShowingPanel("countdown") && frames < 1000; frames++) {
			world.Engine().Step();
			const std::string number = world.TextOf("Countdown/Count");
			if (!numbers.ends_with(number)) numbers += number;
		}
		return {numbers, float(frames) / 60};
	}
	std::string TipOf(std::string_view level, int stage = 0) {
		const std::string tip = StartCountdown(world, level, stage).TextOf("Countdown/Tip");
		world.Tap("Countdown/Cancel").WaitForPanel("score");
		return tip;
	}

	GameWorld world;
};
} // namespace

TEST_F(CountdownTest, CountsFromThreeAndInTheTutorialFromSix) {
	StartCountdown(world, "level_salderrun", 2);
	EXPECT_EQ(world.TextOf("Countdown/Level"), "Salder");
	EXPECT_EQ(world.TextOf("Countdown/Stage"), "Stage - 3");
	EXPECT_THAT(Count(), testing::Pair("321GO!", testing::FloatNear(3.6f, 0.05f)));
	EXPECT_TRUE(Player::IsPlayerAliveAndActive());

	world.WaitForPanel("gamehud");
	GameManager::ExitGameDuringPlay();
	StartCountdown(world.WaitForPanel("score"), "level_tutorial");
	EXPECT_THAT(Count(), testing::Pair("654321GO!", testing::FloatNear(7.2f, 0.05f)));
}

TEST_F(CountdownTest, NumbersLandInTheRingAndGoStartsWithinIt) {
	const RectTransform& count = StartCountdown(world, "level_thriller").Element("Countdown/Count");
	const auto await = [&](std::string_view text) {
		ASSERT_TRUE(world.Engine().StepUntil([&] { return world.TextOf("Countdown/Count") == text; }));
	};
	for (const std::string_view number : {"2", "1"}) {
		await(number);
		EXPECT_GT(count.LocalScale().x, 1.5f);
		world.FlyFor(0.3f);
		EXPECT_EQ(count.LocalScale().x, 1);
	}
	await("GO!");
	const float width = count.Find<Text>()->PreferredWidth() * count.LocalScale().x;
	EXPECT_LT(width, world.Element("Countdown/Dial").Size().x);
	world.FlyFor(0.2f);
	EXPECT_GT(count.LocalScale().x, 1);
}

TEST_F(CountdownTest, MovingTheDeviceRestartsTheCount) {
	StartCountdown(world, "level_thriller").FlyFor(3);
	EXPECT_EQ(world.TextOf("Countdown/Count"), "1");
	const UIFadeAnimator& warning = *world.Element("Countdown/Moving").Find<UIFadeAnimator>();
	InputFeed::Hands().TurnBy({30, 0, 0});
	ASSERT_TRUE(world.Engine().StepUntil([&] { return warning.IsVisible(); }, 1));
	const auto isOver = [&] {
		if (!warning.IsVisible()) return true;
		EXPECT_EQ(world.TextOf("Countdown/Count"), "") << "a number would cover the warning";
		return false;
	};
	ASSERT_TRUE(world.Engine().StepUntil(isOver)) << "straight ahead follows the device";
	EXPECT_EQ(Count().first, "321GO!");
	EXPECT_FALSE(IsShown(world.Element("Countdown/Moving")));
}

TEST_F(CountdownTest, TipsComeInOrderOnceAndTheTutorialHasItsOwn) {
	const OfferedVideos videos(world);
	GameManager::Progress().SetTutorialTipIndex(-3); // a damaged save
	EXPECT_EQ(TipOf("level_thriller"), "Watch Ads to get Bonuses");
	EXPECT_EQ(TipOf("level_tutorial", 1), "Collect Items by Flying to them");
	EXPECT_EQ(TipOf("level_tutorial", 7), "Avoid, Collect and Shoot to Survive");
	EXPECT_EQ(TipOf("level_salderrun"), "Hold your Device steady");

	GameManager::Progress().SetTutorialTipIndex(10);
	EXPECT_EQ(TipOf("level_thriller"), "Collision Kill gives reduced Score");
	EXPECT_NE(TipOf("level_thriller"), "");
	EXPECT_EQ(GameManager::Progress().TutorialTipIndex(), 11);
}

TEST_F(CountdownTest, OffersNeedAVideoAndTheItemNeedsAWeapon) {
	const auto offers = [&](std::string_view level) {
		StartCountdown(world, level, 2).FlyFor(0.5f);
		const std::vector<bool> shown{world.CanTap("Offers/Double"), world.CanTap("Offers/Item")};
		world.Tap("Countdown/Cancel").WaitForPanel("score");
		return shown;
	};
	EXPECT_THAT(offers("level_salderrun"), ElementsAre(false, false));
	const OfferedVideos videos(world);
	EXPECT_THAT(offers("level_salderrun"), ElementsAre(true, false));
	EXPECT_THAT(offers("level_tutorial"), ElementsAre(false, false));
}

TEST_F(CountdownTest, WatchedVideosGiveEachBonusOnceForThisRun) {
	using enum VideoService::Result;
	OfferedVideos videos(world);
	StartCountdown(world, "level_salderrun");
	PlayerWeaponSetups::GetSetup("laser").SetRawWeaponLevel(1);
	Player::SetupWeapons("laser", "null");

	world.Tap("Offers/Double");
	ASSERT_TRUE(videos.Watch(Skipped));
	EXPECT_EQ(GameManager::SummedScores().CalcMultiplier(), 1);
	world.Tap("Offers/Double");
	ASSERT_TRUE(videos.Watch(Finished));
	EXPECT_EQ(GameManager::SummedScores().CalcMultiplier(), 2);
	EXPECT_FALSE(world.CanTap("Offers/Double"));

	const bool isShield = world.TextOf("Offers/Item") == "extra\nshield\npower";
	world.Tap("Offers/Item");
	ASSERT_TRUE(videos.Watch(Finished));
	EXPECT_FALSE(world.CanTap("Offers/Item"));
	world.WaitForPanel("gamehud");
	EXPECT_EQ(GUI_GameHUD::instance()->CurShield(), GameManager::Progress().MaxShield() + isShield);
	EXPECT_EQ(GUI_LevelCountdown::HasWeaponPowerBonus(), !isShield);

	GameManager::ExitGameDuringPlay();
	world.WaitForPanel("score");
	EXPECT_FALSE(GUI_LevelCountdown::HasAnyBonus());
}

TEST(CalibrationTest, MeasuresAfterTwoSecondsAndReturnsByItselfOrWhenCanceled) {
	GameWorld world;
	GameManager::Progress().SetTutorialPlayed(true);
	PanelManager::ShowView_Stacked("config");
	world.Tap("ControlsTab").Tap("Calibrate").WaitForPanel("calibrate").FlyFor(1.5f);
	EXPECT_FALSE(SensorCalibration::IsCalibrating());
	world.FlyFor(1);
	EXPECT_TRUE(SensorCalibration::IsCalibrating());
	EXPECT_TRUE(IsShown(world.Element("LargeGear")));
	world.Tap("Calibration/Cancel").WaitForPanel("config");
	EXPECT_FALSE(SensorCalibration::IsCalibrating());

	world.Tap("Calibrate").WaitForPanel("calibrate").WaitForPanel("config", 15);
	EXPECT_TRUE(SensorCalibration::IsCalibrationReady());
	world.ReturnToMenu();
}
