#include "engine/base/PerApp.h"
#include "game/flow/GameManager.h"

ScoreBreakDown& GameManager::SummedScores() { return PerApp<ScoreBreakDown>(); }

int ScoreBreakDown::CalcNewTotalScore() const { return ToInt(sumLevelScore) + sumEnemyScore + sumBonusScore; }

int ScoreBreakDown::CalcFinalReward() const {
	constexpr int SCORE_PER_CREDIT = 40;
	const int base = CalcFinalTotalScore() / SCORE_PER_CREDIT;
	return isTutorialLevel ? base : (base + sumCreditsCollected) * CalcMultiplier();
}

void GameManager::SumLevelScore_PerEachBitCreated(int points) {
	if (points > 0) SumLevelScore_PerMeterReached(points);
}

void GameManager::SumLevelScore_PerMeterReached(double score) { SummedScores().sumLevelScore += score; }

// Shown by the HUD, once it is there.
void GameManager::TunnelMetersResetForNewGame(double, bool) {}
void GameManager::UpdateTunnelAdvancedMeters(double) {}
