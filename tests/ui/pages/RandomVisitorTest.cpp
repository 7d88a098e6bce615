// The random player with everything that hands the screen to something else: videos, forced adverts, links and popups.
#include "engine/frame/Clock.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/PlayerManager.h"
#include "support/GamePageStates.h"
#include "support/GamePages.h"
#include "support/GameRandomPlayer.h"
#include "ui/pages/GUI_BlackOut.h"

#include <gtest/gtest.h>

// Each --gtest_repeat plays with new seeds.
TEST(RandomVisitorTest, VideosAndLinksLeaveNoBlackScreenAndNoDeadInput) {
	static unsigned seed = 0;
	int videosEnded = 0;
	for (int visit = 0; visit < 4 && !HasFailure(); visit++) {
		SCOPED_TRACE("seed " + std::to_string(++seed));
		GameWorld world;
		const ConfigPersistentData config = ConfigPersistent::Saved();
		const AllLinks links;
		OfferedVideos videos(world);
		BecomeRegularPlayer(world);
		PlayerManager::Default()->SetForcedADCounter(3);
		Clock::SetUtc(Clock::Utc() + 24 * 3600); // the daily bonus is due at the next menu
		if (visit % 2) ShowLargestScore(world);

		RandomPlayer player(world.Engine(), seed);
		for (int action = 0; action < 1500 && !HasFailure(); action++) {
			player.Act();
			if (action % 10 == 0) videosEnded += videos.End(VideoService::Result(action / 10 % 3));
		}
		player.ReleaseAll();
		videos.Watch(VideoService::Result::Skipped);
		world.ReturnToMenu();
		EXPECT_FALSE(GUI_BlackOut::IsBlackout());
		EXPECT_EQ(GUI_Score::lastGameResult(), GUI_Score::LevelResult::None) << "it would block the next game's result";

		PlayerManager::Default()->SetCredits(0);
		world.Tap("Coins");
		EXPECT_EQ(PlayerManager::Default()->Credits(), 1);
		ConfigPersistent::Saved() = config;
	}
	EXPECT_GT(videosEnded, 0);
}
