#include "game/flow/ScoreBooking.h"

#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeapon.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/SocialAPI.h"
#include "ui/hud/GUI_GameHUD.h"

using LevelResult = GUI_Score::LevelResult;

namespace {

struct AchievementRule {
	std::string_view level;
	int (LevelData::*value)() const;
	int threshold;
	std::string_view key;
};
constexpr AchievementRule ACHIEVEMENT_RULES[] = {
	{LevelSetups::TutorialLevelName, &LevelData::MaxStageCleared, 3, "tutorials4"},
	{LevelSetups::ThrillerLevelName, &LevelData::HiScore, 5000, "thriller5000"},
	{LevelSetups::ThrillerLevelName, &LevelData::HiScore, 10000, "thriller10000"},
	{LevelSetups::SalderrunLevelName, &LevelData::HiScore, 5000, "salder5000"},
	{LevelSetups::SalderrunLevelName, &LevelData::HiScore, 10000, "salder10000"},
};

// A score that equals the hi-score takes over its weapons, but is no record.
bool BookHiScore(LevelData& data, int total) {
	const bool isRecord = data.HiScore() > 0 && total > data.HiScore();
	data.SetHiScore(total);
	if (total > 0 && total >= data.HiScore()) {
		data.OBF_hiScoreWeaponLeft = Player::GetWeaponByHandIndex(0).weaponRefName;
		data.OBF_hiScoreWeaponRight = Player::GetWeaponByHandIndex(1).weaponRefName;
	}
	return isRecord;
}

} // namespace

bool ScoreBooking::BookResult(LevelResult result) {
	PlayerBase& player = *PlayerManager::Default();
	Player_Pellucor& record = GameManager::Progress();
	const std::string& level = record.LastPlayedLevelRefName();
	LevelData data = record.PersistentLevelData(level);
	ScoreBreakDown& scores = GameManager::SummedScores();

	if (result == LevelResult::FinishedAlive)
		record.SetGamesFinishedSuccessCount(record.GamesFinishedSuccessCount() + 1);
	else
		scores.levelRewardBaseScore = 0;
	if (result == LevelResult::Died) record.SetGamesFinishedDiedCount(record.GamesFinishedDiedCount() + 1);
	if (Alive(GUI_GameHUD::instance()))
		scores.meterReached = std::max(GUI_GameHUD::instance()->TunnelMeterGizmo(), 0.0);

	player.AddCredits(scores.CalcFinalReward());
	const bool isRecord = BookHiScore(data, scores.CalcFinalTotalScore());

	if (result == LevelResult::FinishedAlive || result == LevelResult::BonusVictory) {
		data.SetMaxStageCleared(GameManager::lastGameStartingSettings().usedStage);
		const bool isLastStage = data.CurSelectedStageNum() == LevelSetups::GetLevelStaticData(level).maxPlayableStage;
		if (scores.isTutorialLevel && isLastStage) player.SetForcedADCounter(9999); // an ad is due before the next game
	}
	record.PersistentLevelData(level, data);
	if (!player.ForcedADsDisabled()) player.SetForcedADCounter(player.ForcedADCounter() + 1);

	ReportScoresAndAchievements(level);
	return isRecord;
}

void ScoreBooking::ReportScoresAndAchievements(std::string_view levelName) {
	const LevelData data = GameManager::Progress().PersistentLevelData(levelName);
	SocialAPI::ReportScore_Now(LevelSetups::GetLevelStaticData(levelName).scoreBoardName, data.HiScore());
	for (const AchievementRule& rule : ACHIEVEMENT_RULES) {
		if (rule.level != levelName || (data.*rule.value)() < rule.threshold) continue;
		if (const auto* achievement = Achievements::Find(rule.key)) SocialAPI::AchieveNow(achievement->platformID, 100);
	}
}

void ScoreBooking::PayVideoBonus() {
	ScoreBreakDown& scores = GameManager::SummedScores();
	const int paid = scores.CalcFinalReward();
	scores.enableScoreScreenMultiplier = true;
	PlayerManager::Default()->AddCredits(scores.CalcFinalReward() - paid);
}
