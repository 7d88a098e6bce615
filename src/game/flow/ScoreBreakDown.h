#pragma once

// What the running game has earned. It outlives the game until the score page has shown it.
struct ScoreBreakDown {
	static constexpr int ScoreRewardRatio_1Per40 = 40; // score per credit

	double sumLevelScore = 0; // from tunnel bits and meters flown
	int sumEnemyScore = 0;
	int sumBonusScore = 0; // from items
	int sumCreditsCollected = 0;
	int levelRewardBaseScore = 0; // for finishing the stage; the score page zeroes it otherwise
	double meterReached = 0;
	bool isPreLevelRewardMultiplierActive = false; // earned by a video before the game
	bool enableScoreScreenMultiplier = false;      // earned by a video on the score page
	bool isTutorialLevel = false;

	void ResetAll() { *this = {}; }
	void ResetScores() { *this = {.levelRewardBaseScore = levelRewardBaseScore, .isTutorialLevel = isTutorialLevel}; }

	int CalcNewTotalScore() const; // the HUD's running score
	int CalcFinalTotalScore() const { return CalcNewTotalScore() + levelRewardBaseScore; }
	int CalcMultiplier() const { return 1 + isPreLevelRewardMultiplierActive + enableScoreScreenMultiplier; }
	int CalcFinalReward() const; // in credits; the tutorial pays neither collected credits nor multipliers
	static int CreditsForScore(int score);
};
