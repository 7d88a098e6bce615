#include "audio/AudioManager.h"
#include "audio/AudioStore.h"
#include "engine/canvas/RawImage.h"
#include "engine/input/InputFeed.h"
#include "engine/resources/Scenes.h"
#include "game/player/Player.h"
#include "support/GamePages.h"
#include "ui/pages/SelectedLevel.h"

#include <gtest/gtest.h>

namespace {
class LevelSelectionTest : public testing::Test {
protected:
	static void SetRecord(std::string_view level, int cleared, int selected) {
		LevelData record;
		record.SetMaxStageCleared(cleared);
		record.SetCurSelectedStageNum(selected);
		GameManager::Progress().PersistentLevelData(level, record);
	}
	static int Stage() { return SelectedLevel::Record().CurSelectedStageNum(); }
	std::string Remarks() const { return world.TextOf("Remarks/Value"); }

	GameWorld world;
};
} // namespace

TEST_F(LevelSelectionTest, BrowsingWrapsAroundAndEachLevelHasItsPicture) {
	world.OpenLevel("level_tutorial");
	const struct {
		const char *title, *picture, *dots;
	} levels[] = {{"Art mode", "zenmode", "...#"},
				  {"Salder", "salder", "..#."},
				  {"Vurivaru", "thriller", ".#.."},
				  {"Tutorial", "tutorial", "#..."}};
	for (const auto& level : levels) {
		world.Tap("PrevLevel").FlyFor(0.4f);
		EXPECT_EQ(world.TextOf("LevelSelection/LevelName"), level.title);
		EXPECT_EQ(world.Element("LevelSelection/Picture").Find<RawImage>()->texture->name, level.picture);
		EXPECT_EQ(LitSlots(world.Element("LevelSelection/Dots")), level.dots);
		EXPECT_FALSE(world.CanTap("StageUp") || world.CanTap("StageDown")); // nothing is cleared yet
	}
}

TEST_F(LevelSelectionTest, OpensOnTheNewestStageAndKeepsALowerChoiceWhileBrowsing) {
	SetRecord("level_salderrun", 4, 2);
	world.OpenLevel("level_salderrun").FlyFor(0.5f);
	EXPECT_EQ(world.TextOf("StageSelector/Stage"), "Stage - 6");
	EXPECT_FALSE(world.CanTap("StageUp"));
	EXPECT_EQ(Remarks(), "");
	world.Tap("StageDown");
	EXPECT_EQ(Remarks(), "Danger");

	world.Tap("NextLevel").Tap("PrevLevel");
	EXPECT_EQ(Stage(), 5); // the last one cleared counts as done
	world.Tap("StageDown").Tap("StageDown").Tap("NextLevel").Tap("PrevLevel");
	EXPECT_EQ(Stage(), 3);
	world.Tap("StageUp").Tap("Continue").Tap("WeaponSelection/Continue").WaitForPanel("countdown");
	EXPECT_EQ(GameManager::CurRunningStage(), 4);
}

TEST_F(LevelSelectionTest, AHeldButtonWalksThroughTheStagesUntilItIsReleasedOrTheyEnd) {
	const auto clicksIn = [&](float seconds) {
		const auto sources = Scenes::FindFirst<AudioManager>()->Owner().AllBelow<AudioSource>();
		int clicks = 0;
		for (int frame = 0; frame < int(seconds * 60); frame++) {
			world.Engine().Step();
			for (AudioSource* source : sources) {
				if (source->Clip() != AudioStore::Get().clipUIClick || !source->IsPlaying()) continue;
				source->Stop();
				clicks++;
			}
		}
		return clicks;
	};
	SetRecord("level_salderrun", 43, 44);
	world.OpenLevel("level_salderrun");
	for (const Key key : {Key::MouseLeft, Key::Return, Key::PadA}) {
		for (const auto& [button, first, last] : {std::tuple{"StageDown", 44, 0}, {"StageUp", 0, 44}}) {
			SCOPED_TRACE(button);
			InputFeed::MouseMove(world.AwaitTouchPoint(button).value(), {1, 0});
			InputFeed::KeyChange(key, true);
			const int steps = clicksIn(2);
			InputFeed::KeyChange(key, false);
			EXPECT_GT(steps, 8);
			EXPECT_EQ(clicksIn(1), 0);
			EXPECT_EQ(std::abs(Stage() - first), steps);

			InputFeed::KeyChange(key, true);
			EXPECT_EQ(steps + clicksIn(5), 44) << "it must be silent at the end";
			EXPECT_EQ(Stage(), last);
			InputFeed::KeyChange(key, false);
			world.Engine().Step();
		}
	}
}

TEST_F(LevelSelectionTest, RecordsBeyondALevelsLimitsAreRepaired) {
	SetRecord("level_tutorial", 9, 12);
	SetRecord("level_thriller", 6, 4);
	SetRecord("level_zenmode", 3, 4);
	world.OpenLevel("level_tutorial");
	EXPECT_EQ(Stage(), 3);
	EXPECT_EQ(SelectedLevel::Record().MaxStageCleared(), 3);
	world.Tap("NextLevel").FlyFor(0.5f);
	EXPECT_EQ(Stage(), 0); // endless
	EXPECT_FALSE(world.CanTap("StageUp"));
	world.Tap("NextLevel").Tap("NextLevel");
	EXPECT_EQ(Remarks(), ""); // art mode
	EXPECT_FALSE(world.CanTap("StageDown"));
}

TEST_F(LevelSelectionTest, ANegativeSavedStageIsPlayedAsTheFirst) {
	GameManager::Progress().PersistentLevelData("level_salderrun", {.OBF_lastStage = -20, .OBF_maxStageCleared = -21});
	world.OpenLevel("level_salderrun").Tap("Continue").Tap("WeaponSelection/Continue");
	world.WaitForPanel("gamehud").FlyFor(1);
	EXPECT_EQ(GameManager::CurRunningStage(), 0);
	EXPECT_GT(Player::CurSpeed(), 0);
}
