#include "engine/base/PerApp.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"

#include <gtest/gtest.h>

class LevelSetupTest : public testing::Test {
protected:
	~LevelSetupTest() override { DropPerApp(); }
	static LevelDifficultyValues Values(std::string_view level, int stage) {
		return LevelSetups::GetLevelStaticData(level).CalcLevelSettings4Difficulty(stage);
	}
};

TEST_F(LevelSetupTest, TheTutorialIsTheSameEachTime) {
	const LevelDifficultyValues first = Values("level_tutorial", 0), third = Values("level_tutorial", 2);
	EXPECT_FLOAT_EQ(first.baseTimeInSeconds, 15.045f);
	EXPECT_FLOAT_EQ(first.curStageSpeed, 20);
	EXPECT_EQ(first.levelLengthInBits, 12);
	EXPECT_FLOAT_EQ(first.levelLengthInMeters, 295); // the last bit is cut short
	EXPECT_EQ(first.scorePerBit, 2);
	EXPECT_EQ(first.seedTurns, 2768);
	EXPECT_EQ(third.seedWalls, 772 + 2 * 456);
	EXPECT_EQ(Values("level_tutorial", 2).seedVisuals, third.seedVisuals);
}

TEST_F(LevelSetupTest, TheEndlessLevelGrowsFasterWithEachStage) {
	const LevelDifficultyValues first = Values("level_thriller", 0), second = Values("level_thriller", 1);
	EXPECT_TRUE(first.ImInfiniteMode());
	EXPECT_FLOAT_EQ(first.curStageSpeed, 25);
	EXPECT_FLOAT_EQ(first.stageSpeedChange, 0);
	EXPECT_NEAR(second.curStageSpeed, 29.286f, 1e-3f);
	EXPECT_NEAR(second.stageSpeedChange, 4.286f, 1e-3f);
}

TEST_F(LevelSetupTest, FinishingAStageHasItsWorth) {
	const LevelDifficultyValues values = Values("level_salderrun", 3);
	EXPECT_NEAR(values.curStageSpeed, 19.696f, 1e-3f);
	EXPECT_EQ(values.levelLengthInBits, 20);
	EXPECT_EQ(GameManager::SummedScores().levelRewardBaseScore, 1040);
}

TEST_F(LevelSetupTest, EventsComeInGroupsOfBits) {
	LevelDifficultyValues values = LevelDifficultyValues::empty();
	values.levelStageNum = 12;
	std::string changes;
	for (int bit = 1; bit <= 33; ++bit) changes += "-NLTRC"[int(values.IsEventChange(bit))];
	EXPECT_EQ(changes, "N-----------C---N-----------C---N");
	values.levelStageNum = 2;
	EXPECT_EQ(values.IsEventChange(13), TunnelEvents::Normal);
	EXPECT_EQ(values.lastEvent, TunnelEvents::LeftRight);
}

TEST_F(LevelSetupTest, LevelsAreFoundAndWalked) {
	EXPECT_EQ(LevelSetups::GetLevelStaticData("nonsense").titleName, "Tutorial");
	EXPECT_FALSE(LevelSetups::IsLevel("Level_thriller"));
	EXPECT_EQ(LevelSetups::GetNextName("level_tutorial", -1), "level_zenmode");
	EXPECT_EQ(LevelSetups::GetNextName("level_zenmode", 2), "level_thriller");
	EXPECT_EQ(LevelSetups::GetLevelStaticData("level_tutorial").onCreateStageName(5), "6 - Final");
	EXPECT_EQ(LevelSetups::GetLevelStaticData("level_zenmode").onCreateStageName(9), "Stage - 10");
}
