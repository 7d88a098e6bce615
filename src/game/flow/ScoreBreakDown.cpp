#include "game/flow/ScoreBreakDown.h"

#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "persistence/Player_Pellucor.h"

#include <cmath>

int ScoreBreakDown::CalcNewTotalScore() const { return ToInt(sumLevelScore) + sumEnemyScore + sumBonusScore; }

int ScoreBreakDown::CreditsForScore(int score) { return ToInt(std::floor(double(score) / ScoreRewardRatio_1Per40)); }

int ScoreBreakDown::CalcFinalReward() const {
	const int base = CreditsForScore(CalcFinalTotalScore());
	if (GameManager::Progress().LastPlayedLevelRefName() == LevelSetups::TutorialLevelName) return base;
	return (base + sumCreditsCollected) * CalcMultiplier();
}
