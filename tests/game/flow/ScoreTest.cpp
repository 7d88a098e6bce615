#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "persistence/Player_Pellucor.h"
#include "support/GameShootingRange.h"
#include "ui/hud/GUI_GameHUD.h"

#include <gtest/gtest.h>

namespace {
class ScoreTest : public testing::Test {
protected:
	ScoreTest() { GameManager::ForceResetAllStatsAfterGame(); }

	GameWorld world;
	ShootingRange range{world};
	ScoreBreakDown& score = GameManager::SummedScores();
	GUI_GameHUD& hud = *GUI_GameHUD::instance();
};
} // namespace

TEST_F(ScoreTest, TheHUDShowsWholePoints) {
	GameManager::SumLevelScore_PerEachBitCreated(-5);
	GameManager::SumLevelScore_PerEachBitCreated(10);
	GameManager::SumLevelScore_PerMeterReached(0.7);
	GameManager::GiveScore_AsExtraBonus(5, 3, nullptr);
	EXPECT_EQ(hud.VisualScore(), 15);
	GameManager::SumLevelScore_PerMeterReached(-0.8);
	EXPECT_EQ(hud.VisualScore(), 14);
	EXPECT_EQ(score.sumCreditsCollected, 3);
	EXPECT_TRUE(GameManager::GetCollectedItemsInLevel().IsEmpty());
}

TEST_F(ScoreTest, TheTutorialPaysNeitherCollectedCreditsNorMultipliers) {
	score = {.sumEnemyScore = 100, .sumCreditsCollected = 7, .levelRewardBaseScore = 339};
	EXPECT_EQ(score.CalcFinalReward(), 10 + 7);
	score.enableScoreScreenMultiplier = score.isPreLevelRewardMultiplierActive = true;
	EXPECT_EQ(score.CalcFinalReward(), (10 + 7) * 3);
	GameManager::Progress().SetLastPlayedLevelRefName("level_tutorial");
	EXPECT_EQ(score.CalcFinalReward(), 10);
}

TEST_F(ScoreTest, AShotKillScoresInFullACollisionHalfAndATriggerNothing) {
	LevelObjectBase& target = range.Place({0, 0, 20}, 1); // worth 5
	target.myRewardID = 7;
	GameManager::AddToRewardGroup(7, "practice", target);
	const GameManager::RewardedObject& member = GameManager::FindRewardGroup(7)->At(target.myCreationID);
	GameManager::GiveScore_CollidedWithPlayer(target);
	EXPECT_EQ(hud.VisualScore(), 2);
	EXPECT_FALSE(member.killedByPlayer);
	target.CauseDamage(DamageType::Laser, 1);
	EXPECT_EQ(hud.VisualScore(), 7);
	EXPECT_TRUE(member.killedByPlayer);

	GameManager::GiveScore_ObjectShootKilledByPlayer(range.Place({0, 0, 20}, 1, "event"));
	EXPECT_EQ(GameManager::GetKilledEnemiesInLevel().Count(), 1);
	EXPECT_EQ(GameManager::GetKilledEnemiesInLevel().At("practice"), 2);
	EXPECT_EQ(GameManager::GetEnemyScoresInLevel().At("practice"), 7);
	EXPECT_EQ(GameManager::Progress().PersistentEnemyData("practice").killedCount, 2);
}

TEST_F(ScoreTest, TheShieldGrowsByOneUpToItsMaximumAndKillsWhenEmpty) {
	hud.SetCurShield(0);
	for (const int shield : {1, 2, 2}) {
		GameManager::GiveShield(50);
		EXPECT_EQ(hud.CurShield(), shield);
	}
	for (const bool survives : {true, false}) {
		GameManager::PlayerDamage(DamageType::Collision, 1);
		EXPECT_TRUE(Player::IsPlayerAliveAndActive());
		range.Step();
		EXPECT_EQ(Player::IsPlayerAliveAndActive(), survives);
	}
}
