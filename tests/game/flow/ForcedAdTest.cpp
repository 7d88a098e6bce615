#include "game/flow/GameManager.h"
#include "persistence/PlayerManager.h"
#include "support/GameWorld.h"
#include "support/ScriptedVideos.h"
#include "ui/pages/GUI_BlackOut.h"

#include <gtest/gtest.h>

namespace {
class ForcedAdTest : public testing::Test {
protected:
	// Each test begins on the score page of a first game, with an advert due.
	ForcedAdTest() {
		auto service = std::make_unique<ScriptedVideos>();
		videos = service.get();
		VideoService::Set(std::move(service));
		GameManager::setupNewGame2AllPanelsControls("level_thriller", 0, 0);
		LeaveToScorePage();
	}
	~ForcedAdTest() override { VideoService::Set(nullptr); }

	void LeaveToScorePage() {
		world.WaitForPanel("countdown");
		GameManager::ExitGameFromCalibration();
		world.WaitForPanel("score").FlyFor(1.5f); // the service's readiness is cached for a second
		Player().SetForcedADCounter(3);
	}
	static PlayerBase& Player() { return *PlayerManager::Default(); }
	static bool Retry() { return GameManager::CheckForForcedAD_ShowIfAvailable(GameManager::PlaySameAgain); }

	GameWorld world;
	ScriptedVideos* videos;
};
} // namespace

TEST_F(ForcedAdTest, TheGameStartsAfterTheVideoButOnlyWatchingResetsTheCount) {
	using enum VideoService::Result;
	for (const VideoService::Result result : {Finished, Skipped, Failed}) {
		SCOPED_TRACE(int(result));
		world.Tap("Score/Next");
		EXPECT_FALSE(Retry());
		ASSERT_TRUE(world.Engine().StepUntil([&] { return bool(videos->end); }, 3));
		world.FlyFor(result == Finished ? 5 : 0);
		EXPECT_FALSE(GameManager::IsGameRunningOrStarting());
		std::exchange(videos->end, nullptr)(result);
		EXPECT_TRUE(GameManager::IsGameRunningOrStarting());
		EXPECT_EQ(Player().ForcedADCounter(), result == Finished ? 0 : 3);
		LeaveToScorePage();
		EXPECT_FALSE(GUI_BlackOut::IsBlackout());
	}
}

TEST_F(ForcedAdTest, AVideoThatCannotBeShownStillStartsTheGame) {
	world.Engine().ExpectError("no video");
	videos->isBroken = true;
	ASSERT_TRUE(Retry());
	world.WaitForPanel("countdown").FlyFor(1);
	EXPECT_FALSE(GUI_BlackOut::IsBlackout());
}

TEST_F(ForcedAdTest, WithoutAReadyVideoThereIsOneTryPerStart) {
	videos->isReady = false;
	world.FlyFor(1.5f);
	EXPECT_FALSE(Retry());
	videos->isReady = true;
	world.FlyFor(1.5f);
	EXPECT_FALSE(Retry());
	world.Tap("Score/Next");
	EXPECT_TRUE(GameManager::IsGameRunningOrStarting());
	EXPECT_FALSE(videos->end);
}

TEST_F(ForcedAdTest, AdvertsComeMoreOftenWithMoreWinsButNeverInTheTutorial) {
	for (const auto& [wins, frequency] : {std::pair{0, 3}, {10, 3}, {11, 2}, {20, 2}, {21, 1}}) {
		GameManager::Progress().SetGamesFinishedSuccessCount(wins);
		EXPECT_EQ(GameManager::CalcForcedADFrequency(), frequency) << wins;
		Player().SetForcedADCounter(frequency - 1);
		EXPECT_FALSE(Retry()) << wins;
	}
	Player().SetForcedADCounter(9999);
	Player().SetForcedADsDisabled(true);
	EXPECT_FALSE(Retry());
	Player().SetForcedADsDisabled(false);
	GameManager::Progress().SetLastPlayedLevelRefName("level_tutorial");
	EXPECT_FALSE(Retry());
}

TEST_F(ForcedAdTest, ThePlainVideoButtonNeitherPaysNorStartsAnything) {
	GameManager::instance()->OnClickShowAdVideo();
	ASSERT_TRUE(videos->end);
	EXPECT_FALSE(Player().TheADIsCurrentlyRunning());
	videos->end(VideoService::Result::Finished);
	EXPECT_EQ(Player().ForcedADCounter(), 3);
	EXPECT_FALSE(GameManager::IsGameRunningOrStarting());
}
