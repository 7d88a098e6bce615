#pragma once

// What a game has earned so far. Its result outlives the game until the score page has shown it.
struct ScoreBreakDown {
	double sumLevelScore = 0; // flown
	int sumEnemyScore = 0, sumBonusScore = 0;
	int sumCreditsCollected = 0;
	int levelRewardBaseScore = 0; // for finishing the stage; 0 when it was not finished
	double meterReached = 0;
	bool isPreLevelRewardMultiplierActive = false, enableScoreScreenMultiplier = false; // earned by adverts
	bool isTutorialLevel = false;

	void ResetAll() { *this = {}; }
	int CalcNewTotalScore() const; // as the HUD shows it
	int CalcFinalTotalScore() const { return CalcNewTotalScore() + levelRewardBaseScore; }
	int CalcMultiplier() const { return 1 + isPreLevelRewardMultiplierActive + enableScoreScreenMultiplier; }
	int CalcFinalReward() const; // in credits
};
