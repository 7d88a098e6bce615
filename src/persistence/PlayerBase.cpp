/*
 * Changes a player's record in memory and marks it dirty, so that PlayerManager writes it with the
 * next save. Optional parts are created on first use, and Analytics, Games and Pellucor also
 * refresh the owner pointer of the part they return. Achievements and scores are kept twice: as
 * the lasting result, and in a queue that shrinks when the service confirms a report. Validate
 * restarts the sending of whatever is still queued.
 */
#include "persistence/PlayerBase.h"

#include "engine/base/PerApp.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/PlayerManager.h"

#include <algorithm>
#include <limits>

namespace {
// The callers add in 64 bits, so a sum can't overflow before it is cut: 2147483647 + 10 stays
// 2147483647, and 5 - 20 gives 0.
int32_t Saturated(int64_t credits) {
	return int32_t(std::clamp<int64_t>(credits, 0, std::numeric_limits<int32_t>::max()));
}
} // namespace

namespace PlayerDataPersistent {
Listeners<>& onCreditsAmountChanged() {
	struct CreditsListeners : Listeners<> {};
	return PerApp<CreditsListeners>();
}
} // namespace PlayerDataPersistent

void PlayerAnalytics::SetAppStartedCount(int count) {
	if (count == OBF_appStartedCount) return;
	OBF_appStartedCount = count;
	myPlayer->Dirty();
}

Player_Pellucor& PlayerData_Games::Pellucor() {
	if (!OBF_pellucor) OBF_pellucor.emplace();
	OBF_pellucor->myPlayer = myPlayer;
	return *OBF_pellucor;
}

PlayerAnalytics& PlayerBase::Analytics() {
	if (!OBF_analytics) OBF_analytics.emplace();
	// The pointer isn't saved and goes stale when the PlayerBase is moved, so each access sets it
	// again.
	OBF_analytics->myPlayer = this;
	return *OBF_analytics;
}

PlayerData_Games& PlayerBase::Games() {
	if (!OBF_games) OBF_games.emplace();
	OBF_games->myPlayer = this;
	return *OBF_games;
}

void PlayerBase::SetCredits(int credits) {
	credits = std::max(credits, 0);
	if (credits == OBF_credits) return;
	// Only a rise counts as earned, and it must be added before OBF_credits is overwritten: going
	// from 100 to 150 adds 50, going back to 120 adds nothing.
	if (credits > OBF_credits)
		OBF_creditsEarnedEver = Saturated(int64_t(OBF_creditsEarnedEver) + credits - OBF_credits);
	OBF_credits = credits;
	PlayerDataPersistent::onCreditsAmountChanged().Raise();
	Dirty();
}

void PlayerBase::AddCredits(int credits) { SetCredits(Saturated(int64_t(OBF_credits) + credits)); }

void PlayerBase::SetUntilWristRest(int clicks) {
	if (clicks != OBF_untilWristRest) Store(OBF_untilWristRest, std::clamp(clicks, -10, 500));
}

PlayerBase::EnemyStat PlayerBase::PersistentEnemyData(std::string_view enemy) {
	if (!_persistentEnemyStats) _persistentEnemyStats.emplace();
	return (*_persistentEnemyStats)[std::string(enemy)];
}

void PlayerBase::PersistentEnemyData(std::string_view enemy, EnemyStat data) {
	if (!_persistentEnemyStats) _persistentEnemyStats.emplace();
	_persistentEnemyStats->AddReplace(std::string(enemy), data);
	Dirty();
}

void PlayerBase::AchieveNow_Put2UnreportedQueue(std::string_view achievement) {
	// An achievement is earned once for good, so it isn't queued again after the service has
	// confirmed it.
	if (HasAchievement(achievement)) return;
	if (!OBF_achievedAchievements) OBF_achievedAchievements.emplace();
	OBF_achievedAchievements->emplace_back(achievement);
	if (!OBF_unreportedAchievements) OBF_unreportedAchievements.emplace();
	if (std::ranges::find(*OBF_unreportedAchievements, achievement) == OBF_unreportedAchievements->end())
		OBF_unreportedAchievements->emplace_back(achievement);
	Dirty();
}

void PlayerBase::Achieve_ReportedSuccess_RemoveFromUnreported(std::string_view achievement) {
	if (OBF_unreportedAchievements) std::erase(*OBF_unreportedAchievements, achievement);
	Dirty();
}

bool PlayerBase::HasAchievement(std::string_view achievement) const {
	return OBF_achievedAchievements && std::ranges::count(*OBF_achievedAchievements, achievement) > 0;
}

int PlayerBase::GetAchievementCount() const {
	return OBF_achievedAchievements ? int(OBF_achievedAchievements->size()) : 0;
}

const std::vector<std::string>& PlayerBase::getUnreportedAchievements() const {
	static const std::vector<std::string> empty;
	return OBF_unreportedAchievements ? *OBF_unreportedAchievements : empty;
}

int PlayerBase::ScoreBoard_GetValue(std::string_view board) const {
	return OBF_scoreBoards ? OBF_scoreBoards->GetOrValue(board, 0) : 0;
}

void PlayerBase::ScoreBoard_SetNewValue(int value, std::string_view board) {
	if (value == 0) return;
	if (!OBF_scoreBoards) OBF_scoreBoards.emplace();
	if (ScoreBoard_GetValue(board) < value) {
		OBF_scoreBoards->AddReplace(std::string(board), value);
		Dirty();
	}
	// Runs even if the score isn't a new best: with a best of 500 and nothing queued, a score of
	// 300 leaves the best alone but is queued.
	checkUnreported(value, board);
}

void PlayerBase::checkUnreported(int value, std::string_view board) {
	if (!OBF_unreportedBoards) OBF_unreportedBoards.emplace();
	// Only the highest waiting score per board is kept. The default of 0 keeps negative scores
	// out.
	if (OBF_unreportedBoards->GetOrValue(board, 0) >= value) return;
	OBF_unreportedBoards->AddReplace(std::string(board), value);
	Dirty();
}

void PlayerBase::ScoreBoard_EventReportedSuccess(int value, std::string_view board) {
	const int32_t* waiting = OBF_unreportedBoards && !board.empty() ? OBF_unreportedBoards->Find(board) : nullptr;
	// The values have to match: a late confirmation of 500 must not drop a 700 that was queued in
	// the meantime.
	if (!waiting || *waiting != value) return;
	OBF_unreportedBoards->TryRemove(board);
	Dirty();
}

const OrderedMap<std::string, int32_t>& PlayerBase::getUnreportedBoards() const {
	static const OrderedMap<std::string, int32_t> empty;
	return OBF_unreportedBoards ? *OBF_unreportedBoards : empty;
}

// The count of a fresh record is already 0, so this just creates the analytics part and doesn't
// mark the record dirty.
void PlayerBase::InitNewPlayer() { Analytics().SetAppStartedCount(0); }

void PlayerBase::Validate() {
	// Only a new configuration gets the defaults: a player added later must not reset the device's steering.
	if (!ConfigPersistent::Saved().HasGyroSettings()) ConfigPersistent::Saved().ResetGyroSettings();
	Games().Pellucor().Validate();
	// PlayerManager keeps a pointer to this record, so it must already be at its final address.
	if (!getUnreportedAchievements().empty() || !getUnreportedBoards().IsEmpty())
		PlayerManager::StartPendingSending4Player(*this);
}
