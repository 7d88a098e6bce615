#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "persistence/Player_Pellucor.h"
#include "support/GamePages.h"
#include "ui/pages/GUI_Score.h"

#include <gtest/gtest.h>

using LevelSetups::ThrillerLevelName;

TEST(ScoreBookingTest, TheHiScoreKeepsTheWeaponsOfTheLastGameThatReachedIt) {
	GameWorld world;
	const auto playWith = [&](const char* weapon, int score) {
		PlayerWeaponSetups::GetSetup(weapon).SetRawWeaponLevel(1);
		LevelData record = GameManager::Progress().PersistentLevelData(ThrillerLevelName);
		record.OBF_weaponLeft = weapon;
		record.OBF_weaponRight = "rocket";
		GameManager::Progress().PersistentLevelData(ThrillerLevelName, record);

		StartCountdown(world, ThrillerLevelName);
		GameManager::SummedScores().sumEnemyScore = score;
		GUI_Score::SetCurrentLevelResult(GUI_Score::LevelResult::Died);
		GameManager::ExitGameFromCalibration();
		world.WaitForPanel("score").FlyFor(0.5f);
		return GameManager::Progress().PersistentLevelData(ThrillerLevelName).OBF_hiScoreWeaponLeft;
	};
	EXPECT_EQ(playWith("laser", 0), "null");
	EXPECT_EQ(playWith("laser", 500), "laser");
	EXPECT_EQ(playWith("pulser", 499), "laser");
	EXPECT_EQ(playWith("pulser", 500), "pulser");
}
