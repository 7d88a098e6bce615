// Score, shield and statistics of the running game.

#include "audio/AudioManager.h"
#include "engine/base/PerApp.h"
#include "game/flow/GameManager.h"
#include "persistence/Player_Pellucor.h"

#include <array>

namespace {
using EncounterType = GameManager::EncounterType;

struct Statistics {
	std::array<GameManager::EncounterCounts, 4> counts; // by EncounterType
	OrderedMap<int, GameManager::RewardGroup> rewardGroups;
	int currentRewardGroupID = GameManager::INVALID_REWARD_ID;
};

Statistics& State() { return PerApp<Statistics>(); }
GameManager::EncounterCounts& Counts(EncounterType type) { return State().counts.at(size_t(type)); }
}

// --- Score

ScoreBreakDown& GameManager::SummedScores() { return PerApp<ScoreBreakDown>(); }

void GameManager::SumLevelScore_PerEachBitCreated(int points) {
	if (points > 0) SumLevelScore_PerMeterReached(points);
}

void GameManager::SumLevelScore_PerMeterReached(double score) { SummedScores().sumLevelScore += score; }

// WIRE
void GameManager::GiveScore_ObjectShootKilledByPlayer(LevelObjectBase&) {}
void GameManager::GiveScore_CollidedWithPlayer(LevelObjectBase&) {}
void GameManager::GiveScore_AsExtraBonus(int, int, LevelObjectBase*) {}
void GameManager::GiveShield(int) {}
void GameManager::PlayerDamage(DamageType, int) { AudioManager::PlaySound(AudioTypes::getDamage); }
void GameManager::Add2ScoreStats(EncounterType, std::string_view) {}
void GameManager::AddToRewardGroup(int, std::string_view, const LevelObjectBase&) {}
void GameManager::TryMarkRewardForObject(int, const LevelObjectBase&) {}

// --- Statistics

const GameManager::EncounterCounts& GameManager::GetKilledEnemiesInLevel() {
	return Counts(EncounterType::KilledObject);
}
const GameManager::EncounterCounts& GameManager::GetCollidedEnemiesInLevel() {
	return Counts(EncounterType::CollidedObject);
}
const GameManager::EncounterCounts& GameManager::GetEncounteredEnemiesInLevel() {
	return Counts(EncounterType::EncounteredEnemy);
}
const GameManager::EncounterCounts& GameManager::GetCollectedItemsInLevel() {
	return Counts(EncounterType::CollectedItem);
}

void GameManager::ForceResetAllStatsAfterGame() {
	for (EncounterCounts& counts : State().counts) counts.Clear();
	SummedScores().ResetAll();
}

// --- Reward groups

int& GameManager::CurrentRewardGroupID() { return State().currentRewardGroupID; }
const GameManager::RewardGroup* GameManager::FindRewardGroup(int rewardID) {
	return State().rewardGroups.Find(rewardID);
}
