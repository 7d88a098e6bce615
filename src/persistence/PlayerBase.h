// One player's saved record: credits, bonuses, adverts, achievements, scores and game progress. Setters mark it dirty.
#pragma once

#include "core/containers/Listeners.h"
#include "core/containers/OrderedMap.h"
#include "core/helpers/KeshDateTime.h"
#include "persistence/Player_Pellucor.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Usage count of one player. Get it through PlayerBase::Analytics, which sets myPlayer:
// SetAppStartedCount dereferences that pointer whenever the count changes.
class PlayerAnalytics {
public:
	int AppStartedCount() const { return OBF_appStartedCount; }
	void SetAppStartedCount(int count);

private:
	friend class PlayerBase;
	template<class T> friend struct StoredFields;

	// Not owned and not saved. Null until the owner hands the part out.
	PlayerBase* myPlayer = nullptr;
	int32_t OBF_appStartedCount = 0;
};

// Per-game progress. There is only one game.
class PlayerData_Games {
public:
	// Creates the progress on first use and passes the owner on to it. Games sets that owner, so
	// call this on what Games returns.
	Player_Pellucor& Pellucor();

private:
	friend class PlayerBase;
	template<class T> friend struct StoredFields;

	PlayerBase* myPlayer = nullptr;
	std::optional<Player_Pellucor> OBF_pellucor;
};

// Some setters mark the record dirty only when the value changes, others on each call; see Change
// and Store. Analytics, Games and the reading PersistentEnemyData create a missing part without
// marking the record dirty.
class PlayerBase {
public:
	struct EnemyStat {
		int32_t killedCount = 0, maxLevelKilled = 0;
	};

	// Declaring the moves rules out copies. After a move, the parts still point at the old object
	// until Analytics or Games is called on the new one.
	PlayerBase() = default;
	PlayerBase(PlayerBase&&) = default;
	PlayerBase& operator=(PlayerBase&&) = default;

	// Selects the record's file and identifies the player in PlayerManager's lookups. Loading a
	// player replaces it with the name from the index.
	std::string userName;
	bool local = true;

	int Credits() const { return OBF_credits; }
	void SetCredits(int credits); // never below 0; raises onCreditsAmountChanged
	void AddCredits(int credits); // saturates
	// Only compares. Spending is a separate step, such as AddCredits(-amount).
	bool CreditsCanUseAmount(int amount) const { return OBF_credits >= amount; }
	// Spending doesn't lower it: on a new record, SetCredits(100), then 150, then 30 leaves 150
	// here.
	int CreditsEarnedEver() const { return OBF_creditsEarnedEver; }
	int CreditsUsed2BuySomething() const { return OBF_creditsUsed2BuySomething; }
	void SetCreditsUsed2BuySomething(int credits) { Change(OBF_creditsUsed2BuySomething, std::max(credits, 0)); }

	// Coin slot clicks left until the "rest your wrist" notice.
	int UntilWristRest() const { return OBF_untilWristRest; }
	// Kept within -10 to 500, so 600 is stored as 500.
	void SetUntilWristRest(int clicks);
	int TotalCoinsWristed() const { return OBF_totalCoinsWristed; }
	void SetTotalCoinsWristed(int coins) { Change(OBF_totalCoinsWristed, coins); }

	int AppRaterPopupResult() const { return _appRaterPopupResult; }
	void SetAppRaterPopupResult(int result) { Change(_appRaterPopupResult, result); }
	const KeshDateTime& AppRaterLastSeenDate() const { return OBF_appRaterLastDate; }
	void SetAppRaterLastSeenDate(const KeshDateTime& date) { Store(OBF_appRaterLastDate, date); }

	int VisitedCount_Facebook() const { return OBF_visitedCount_Facebook; }
	void SetVisitedCount_Facebook(int count) { Store(OBF_visitedCount_Facebook, count); }
	int VisitedCount_Twitter() const { return OBF_visitedCount_Twitter; }
	void SetVisitedCount_Twitter(int count) { Store(OBF_visitedCount_Twitter, count); }
	int VisitedCount_Instagram() const { return OBF_visitedCount_Instagram; }
	void SetVisitedCount_Instagram(int count) { Store(OBF_visitedCount_Instagram, count); }
	int VisitedCount_Youtube() const { return OBF_visitedCount_Youtube; }
	void SetVisitedCount_Youtube(int count) { Store(OBF_visitedCount_Youtube, count); }

	const KeshDateTime& GameStartLastDate() const { return OBF_gameStartLastDate; } // when the main menu was last shown
	void SetGameStartLastDate(const KeshDateTime& date) { Store(OBF_gameStartLastDate, date); }
	const KeshDateTime& DailyStartBonusLastAcceptedDate() const { return OBF_dailyStartBonusLastDate; }
	void SetDailyStartBonusLastAcceptedDate(const KeshDateTime& date) { Store(OBF_dailyStartBonusLastDate, date); }
	int DailyConsecutiveCount() const { return OBF_dailyConsecutiveCount; }
	void SetDailyConsecutiveCount(int days) { Store(OBF_dailyConsecutiveCount, days); }
	int DailyBonusesCollected() const { return OBF_dailyBonusesCollected; }
	void SetDailyBonusesCollected(int count) { Store(OBF_dailyBonusesCollected, count); }
	int FollowMeBonusesCollected() const { return OBF_followBonusesCollected; }
	void SetFollowMeBonusesCollected(int count) { Store(OBF_followBonusesCollected, count); }

	// A value other than 0 reads as disabled, though the setter writes just 0 or 1.
	bool ForcedADsDisabled() const { return OBF_forcedADsDisabled3 != 0; }
	void SetForcedADsDisabled(bool disabled) { Change(OBF_forcedADsDisabled3, int32_t(disabled)); }
	int ForcedADCounter() const { return OBF_forcedADCounter; } // games since the last forced advert
	void SetForcedADCounter(int games) { Change(OBF_forcedADCounter, games); }
	const KeshDateTime& LastADEndedDate() const { return OBF_lastADEndedDate; }
	void SetLastADEndedDate(const KeshDateTime& date) { Store(OBF_lastADEndedDate, date); }
	const KeshDateTime& LastADStartingTime() const { return OBF_lastADStartingTime; }
	void SetLastADStartingTime(const KeshDateTime& date) { Store(OBF_lastADStartingTime, date); }
	// Saved with the record, so a flag that was set at the last save is still set after a restart.
	bool TheADIsCurrentlyRunning() const { return OBF_theADWasLeftRunning; }
	void SetTheADIsCurrentlyRunning(bool running) { Store(OBF_theADWasLeftRunning, running); }

	// Returns a copy. A change to it counts only once it is passed to the overload below.
	EnemyStat PersistentEnemyData(std::string_view enemy);
	void PersistentEnemyData(std::string_view enemy, EnemyStat data);

	PlayerAnalytics& Analytics();
	PlayerData_Games& Games();

	// Achievements and scores stay queued until the games service confirms them. They are keyed by the service's IDs.
	void AchieveNow_Put2UnreportedQueue(std::string_view achievement);
	void Achieve_ReportedSuccess_RemoveFromUnreported(std::string_view achievement);
	bool HasAchievement(std::string_view achievement) const;
	int GetAchievementCount() const;
	const std::vector<std::string>& getUnreportedAchievements() const;

	int ScoreBoard_GetValue(std::string_view board) const; // the best ever
	// Ignores 0. Raises the best if `value` is higher, and offers the score to the queue either
	// way.
	void ScoreBoard_SetNewValue(int value, std::string_view board);
	void ScoreBoard_EventReportedSuccess(int value, std::string_view board); // a higher queued score stays queued
	// Maps each board to the highest score still waiting. This can be the live queue, which a
	// confirmed report changes, so copy it before sending from it.
	const OrderedMap<std::string, int32_t>& getUnreportedBoards() const;

	void InitNewPlayer();
	// Call after loading or creating a record: creates the game progress and default steering settings if they are
	// missing, and starts sending queued reports.
	void Validate();

	// Writes nothing by itself. PlayerManager::TrySaveNow picks the record up, and clears the flag
	// only after a successful write.
	void Dirty() { _dirty = true; }
	bool IsDirty() const { return _dirty; }
	void ClearDirty() { _dirty = false; }

private:
	template<class T> friend struct StoredFields;

	// Marks the record dirty even for an equal value; Change avoids that needless save.
	template<class T> void Store(T& stored, const T& value) {
		stored = value;
		_dirty = true;
	}
	template<class T> void Change(T& stored, const T& value) {
		if (stored != value) Store(stored, value);
	}
	void checkUnreported(int value, std::string_view board);

	// Has no entry in the saved fields, as it describes only the copy in memory.
	bool _dirty = false;
	int32_t OBF_credits = 0;
	int32_t OBF_creditsEarnedEver = 0;
	int32_t OBF_creditsUsed2BuySomething = 0;
	int32_t OBF_untilWristRest = 0, OBF_totalCoinsWristed = 0;
	int32_t _appRaterPopupResult = 0;
	int32_t OBF_visitedCount_Facebook = 0, OBF_visitedCount_Twitter = 0;
	int32_t OBF_visitedCount_Instagram = 0, OBF_visitedCount_Youtube = 0;
	KeshDateTime OBF_appRaterLastDate, OBF_gameStartLastDate, OBF_dailyStartBonusLastDate;
	int32_t OBF_dailyConsecutiveCount = 0;
	int32_t OBF_dailyBonusesCollected = 0;
	int32_t OBF_followBonusesCollected = 0;
	int32_t OBF_forcedADsDisabled3 = 0, OBF_forcedADCounter = 0;
	KeshDateTime OBF_lastADEndedDate, OBF_lastADStartingTime;
	bool OBF_theADWasLeftRunning = false;
	// The optional members stay unset until first needed, so code that reads them directly must
	// allow for that.
	std::optional<OrderedMap<std::string, EnemyStat>> _persistentEnemyStats;
	std::optional<PlayerAnalytics> OBF_analytics;
	std::optional<PlayerData_Games> OBF_games;
	// AchieveNow_Put2UnreportedQueue adds to both lists; a confirmation removes from the second
	// alone.
	std::optional<std::vector<std::string>> OBF_achievedAchievements, OBF_unreportedAchievements;
	std::optional<OrderedMap<std::string, int32_t>> OBF_scoreBoards, OBF_unreportedBoards;
};

namespace PlayerDataPersistent {
// Passes neither player nor amount, so a listener has to read the credits itself.
Listeners<>& onCreditsAmountChanged(); // of any player
} // namespace PlayerDataPersistent
