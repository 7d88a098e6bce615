#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Text.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelIconStore.h"
#include "game/flow/LevelPrintData.h"
#include "game/flow/LevelSetups.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "persistence/Player_Pellucor.h"
#include "support/GameWorld.h"

#include <gtest/gtest.h>

namespace {
class LevelSetupTest : public testing::Test {
protected:
	static LevelDifficultyValues Values(std::string_view level, int stage) {
		return LevelSetups::GetLevelStaticData(level).CalcLevelSettings4Difficulty(stage);
	}
	// The labels that are not empty, joined by "|".
	static std::string Description(std::string_view level) {
		const Ref<RectTransform> page = RectTransform::New("Page");
		LevelPrintData labels;
		for (Ref<Text>* label : {&labels.lClearedName, &labels.lClearedValue, &labels.lRewardName, &labels.lRewardValue,
								 &labels.lHiScoreName, &labels.lHiScoreValue, &labels.lWeaponsName, &labels.lWeaponLeft,
								 &labels.lWeaponRight, &labels.lStageName, &labels.lStageValue}) {
			*label = &RectTransform::New("Label", page.Get())->Add<Text>();
			(*label)->TextEditBuf() = "stale";
		}
		LevelSetups::GetLevelStaticData(level).onDesc(labels);
		std::string joined;
		for (Text* label : page->AllBelow<Text>())
			if (!label->TextEditBuf().empty()) joined += label->TextEditBuf() + "|";
		Destroy(*page);
		return joined;
	}

	GameWorld world;
};
} // namespace

TEST_F(LevelSetupTest, TutorialStagesHaveFixedSeeds) {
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

TEST_F(LevelSetupTest, TheLengthModeDecidesWhichOfTimeLengthAndSpeedGivesWay) {
	using enum LevelLengthMode;
	const struct {
		LevelLengthMode mode;
		float seconds, speed;
		int bits;
	} ROWS[] = {{MetersIsAdjusted, 30.9f, 10, 31}, {SpeedIsAdjusted, 30.9f, 17.8f, 55}, {TimeIsAdjusted, 55, 10, 55}};
	for (const auto& row : ROWS) {
		SCOPED_TRACE(int(row.mode));
		const LevelSetup level{.levelLengthMode = row.mode, .tunnelBitLength = 10};
		const LevelDifficultyValues values = level.CalcLevelSettings4Difficulty(0);
		EXPECT_NEAR(values.baseTimeInSeconds, row.seconds, 0.01f);
		EXPECT_NEAR(values.curStageSpeed, row.speed, 0.01f);
		EXPECT_EQ(values.levelLengthInBits, row.bits);
		EXPECT_FLOAT_EQ(values.levelLengthInMeters, float(row.bits) * 10 - 2);
	}
}

TEST_F(LevelSetupTest, TheEndlessLevelGrowsFasterWithEachStage) {
	const LevelDifficultyValues first = Values("level_thriller", 0), second = Values("level_thriller", 1);
	EXPECT_TRUE(first.ImInfiniteMode());
	EXPECT_FLOAT_EQ(first.curStageSpeed, 25);
	EXPECT_FLOAT_EQ(first.stageSpeedChange, 0);
	EXPECT_NEAR(second.curStageSpeed, 29.286f, 1e-3f);
	EXPECT_NEAR(second.stageSpeedChange, 4.286f, 1e-3f);
	EXPECT_NE(Values("level_thriller", 0).seedWalls, first.seedWalls);
}

TEST_F(LevelSetupTest, AStageSetsItsFinishingScore) {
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

TEST_F(LevelSetupTest, LevelsAreLookedUpAndSteppedThrough) {
	EXPECT_EQ(LevelSetups::GetLevelStaticData("nonsense").titleName, "Tutorial");
	EXPECT_FALSE(LevelSetups::IsLevel("Level_thriller"));
	EXPECT_EQ(LevelSetups::GetNextName("level_tutorial", -1), "level_zenmode");
	EXPECT_EQ(LevelSetups::GetNextName("level_zenmode", 2), "level_thriller");
	EXPECT_EQ(LevelSetups::GetLevelStaticData("level_tutorial").onCreateStageName(5), "6 - Final");
	EXPECT_EQ(LevelSetups::GetLevelStaticData("level_zenmode").onCreateStageName(9), "Stage - 10");
}

TEST_F(LevelSetupTest, TheDescriptionListsOnlyWhatThePlayerHasAchieved) {
	EXPECT_EQ(Description("level_salderrun"), "Reward Credits|22|Hi-Score|-|");
	EXPECT_EQ(LevelSetups::MaxStageLimit("level_salderrun"), 0);

	PlayerWeaponSetups::GetSetup("laser").SetRawWeaponLevel(1);
	const LevelData played{.OBF_lastStage = 3,
						   .OBF_hiScore = 12000,
						   .OBF_hiScoreWeaponLeft = "laser",
						   .OBF_hiScoreWeaponRight = "blast",
						   .OBF_enemiesShot = 4,
						   .OBF_maxStageCleared = 5};
	for (const std::string& level : LevelSetups::RefNames()) GameManager::Progress().PersistentLevelData(level, played);
	EXPECT_EQ(Description("level_salderrun"),
			  "Enemies killed|4|Reward Credits|26|Hi-Score|12.000|Weapons used|Laser|-|Cleared|6|");
	EXPECT_EQ(Description("level_tutorial"), "Enemies killed|4|Hi-Score|12.000|Cleared|6|");
	EXPECT_EQ(Description("level_zenmode"), "");
	EXPECT_EQ(LevelSetups::MaxStageLimit("level_salderrun"), 6);
	EXPECT_EQ(LevelSetups::MaxStageLimit("level_tutorial"), 3);
}

TEST_F(LevelSetupTest, TheFirstIconWhoseNameIsContainedWins) {
	const Ref<SceneObject> source = SceneObject::NewAsleep("Icons");
	LevelIconStore& store = source->Add<LevelIconStore>();
	for (const char* name : {"thrill", "level", "l"}) {
		store.levelIcons.push_back(New<Texture>(1, 1));
		store.levelIcons.back()->name = name;
	}
	store.weaponsIcons = store.levelIcons;
	Destroy(*Instantiate(*source));
	EXPECT_EQ(LevelSetups::GetLevelStaticData("level_thriller").lvlIcon->name, "thrill");
	EXPECT_EQ(LevelSetups::GetLevelStaticData("level_tutorial").lvlIcon->name, "level");
	EXPECT_EQ(PlayerWeaponSetups::GetSetup("laser").wpnIcon->name, "l");
	EXPECT_TRUE(PlayerWeaponSetups::GetSetup("rocket").wpnIcon == nullptr);
	EXPECT_TRUE(PlayerWeaponSetups::GetSetup("null").wpnIcon == nullptr);
}
