// The file layout of a player's record.
#include "persistence/PlayerBase.h"
#include "persistence/RecordFields.h"

// A date is stored as separate calendar parts and not as one tick count, with no time zone among
// them. The five dates of PlayerBase use this layout.
template<> struct StoredFields<KeshDateTime> {
	// The strings are the names in the saved file, the pointers are the members they belong to. A
	// member can be renamed freely, but a changed string no longer matches files already written.
	// The same goes for the other tables.
	static constexpr auto table = std::tuple(
		StoredField("year", &KeshDateTime::year), StoredField("month", &KeshDateTime::month),
		StoredField("day", &KeshDateTime::day), StoredField("hour", &KeshDateTime::hour),
		StoredField("minute", &KeshDateTime::minute), StoredField("second", &KeshDateTime::second),
		StoredField("ms", &KeshDateTime::ms), StoredField("creationCounter", &KeshDateTime::creationCounter));
};

// Not to be confused with PlayerBase::EnemyStat further down. Both have a killedCount, but this
// type carries enemyRefName inside the entry, while EnemyStat is the value in a map keyed by the
// enemy.
template<> struct StoredFields<EnemyData> {
	static constexpr auto table = std::tuple(StoredField("enemyRefName", &EnemyData::enemyRefName, WhenUnset::Null),
											 StoredField("killedCount", &EnemyData::killedCount),
											 StoredField("collidedCount", &EnemyData::collidedCount),
											 StoredField("diedByCount", &EnemyData::diedByCount));
};

// The keys have a leading underscore that the members lack: `_OBF_hiScore` belongs to OBF_hiScore.
// Nothing derives one from the other, so a new entry has to follow the pattern by hand.
template<> struct StoredFields<LevelData> {
	// Weapons appear as two pairs, one of them kept with the high score. These four entries are
	// marked WhenUnset::Null, the others aren't.
	static constexpr auto table = std::tuple(
		StoredField("_OBF_weaponLeft", &LevelData::OBF_weaponLeft, WhenUnset::Null),
		StoredField("_OBF_weaponRight", &LevelData::OBF_weaponRight, WhenUnset::Null),
		StoredField("_OBF_lastStage", &LevelData::OBF_lastStage), StoredField("_OBF_hiScore", &LevelData::OBF_hiScore),
		StoredField("_OBF_hiScoreWeaponLeft", &LevelData::OBF_hiScoreWeaponLeft, WhenUnset::Null),
		StoredField("_OBF_hiScoreWeaponRight", &LevelData::OBF_hiScoreWeaponRight, WhenUnset::Null),
		StoredField("_OBF_itemsCollected", &LevelData::OBF_itemsCollected),
		StoredField("_OBF_enemiesShot", &LevelData::OBF_enemiesShot),
		StoredField("_OBF_maxStageCleared", &LevelData::OBF_maxStageCleared),
		StoredField("_OBF_lostCount", &LevelData::OBF_lostCount),
		StoredField("_OBF_cancelledCount", &LevelData::OBF_cancelledCount),
		StoredField("_OBF_wonCount", &LevelData::OBF_wonCount));
};

template<> struct StoredFields<Player_Pellucor::WeaponUpgradeData> {
	using Weapon = Player_Pellucor::WeaponUpgradeData;
	// A member without an entry isn't saved and is back at its default after a restart, so a new
	// field needs a line here as well as in its class.
	static constexpr auto table =
		std::tuple(StoredField("_OBF_weaponRefName", &Weapon::OBF_weaponRefName, WhenUnset::Null),
				   StoredField("_OBF_upgradeBought", &Weapon::OBF_upgradeBought),
				   StoredField("_OBF_lastUsedPowerLevel", &Weapon::OBF_lastUsedPowerLevel),
				   StoredField("_OBF_shotCount", &Weapon::OBF_shotCount),
				   StoredField("_OBF_tutorialSeen", &Weapon::OBF_tutorialSeen));
};

template<> struct StoredFields<Player_Pellucor> {
	using Progress = Player_Pellucor;
	// Keep the spelling of `_OBF_fallbackLastUseRightWeapon`, which differs from its left
	// counterpart by a letter: it is part of the file format, and values saved under it would no
	// longer be found under another key.
	static constexpr auto table = std::tuple(
		StoredField("_OBF_maxShield", &Progress::OBF_maxShield),
		StoredField("_OBF_lastPrimaryHandednessLeft", &Progress::OBF_lastPrimaryHandednessLeft),
		StoredField("_OBF_persistentWeaponUpgrades", &Progress::OBF_persistentWeaponUpgrades, WhenUnset::Null),
		StoredField("_OBF_gamesStartedCount", &Progress::OBF_gamesStartedCount),
		StoredField("_OBF_gamesFinishedSuccessCount", &Progress::OBF_gamesFinishedSuccessCount),
		StoredField("_OBF_gamesFinishedDeadCount", &Progress::OBF_gamesFinishedDeadCount),
		StoredField("_OBF_tutorialConfigSeen", &Progress::OBF_tutorialConfigSeen),
		StoredField("_OBF_tutorialGyroCalibratedOnce", &Progress::OBF_tutorialGyroCalibratedOnce),
		StoredField("_OBF_tutorialPlayed", &Progress::OBF_tutorialPlayed),
		StoredField("_OBF_tutorialFirstStageSuccess", &Progress::OBF_tutorialFirstStageSuccess),
		StoredField("_OBF_tutorialTipIndex", &Progress::OBF_tutorialTipIndex),
		StoredField("_OBF_persistentEnemyData", &Progress::OBF_persistentEnemyData, WhenUnset::Null),
		StoredField("_OBF_lastPlayedLevelRefName", &Progress::OBF_lastPlayedLevelRefName),
		StoredField("_OBF_fallbackLastUsedLeftWeapon", &Progress::OBF_fallbackLastUsedLeftWeapon),
		StoredField("_OBF_fallbackLastUseRightWeapon", &Progress::OBF_fallbackLastUseRightWeapon),
		StoredField("_OBF_persistentLevelData", &Progress::OBF_persistentLevelData, WhenUnset::Null));
};

// myPlayer is left out, here and in PlayerAnalytics. A pointer means nothing in a file, and the
// accessors of PlayerBase set it again.
template<> struct StoredFields<PlayerData_Games> {
	// If a file has no progress, OBF_pellucor stays unset until Pellucor() creates it, which
	// Validate brings about right after the load.
	static constexpr auto table =
		std::tuple(StoredField("_OBF_pellucor", &PlayerData_Games::OBF_pellucor, WhenUnset::Omit));
};

template<> struct StoredFields<PlayerAnalytics> {
	static constexpr auto table =
		std::tuple(StoredField("_OBF_appStartedCount", &PlayerAnalytics::OBF_appStartedCount));
};

// The enemy's name isn't a field here because it is the key in _persistentEnemyStats.
template<> struct StoredFields<PlayerBase::EnemyStat> {
	static constexpr auto table = std::tuple(StoredField("killedCount", &PlayerBase::EnemyStat::killedCount),
											 StoredField("maxLevelKilled", &PlayerBase::EnemyStat::maxLevelKilled));
};

template<> struct StoredFields<PlayerBase> {
	// userName is stored too, but LoadPlayer replaces it with the name from the index, so a copied
	// file can't give two players the same name. The parts marked WhenUnset::Omit are those that
	// the accessors can do without or create when asked.
	static constexpr auto table =
		std::tuple(StoredField("userName", &PlayerBase::userName, WhenUnset::Null),
				   StoredField("local", &PlayerBase::local), StoredField("_OBF_credits", &PlayerBase::OBF_credits),
				   StoredField("_OBF_creditsEarnedEver", &PlayerBase::OBF_creditsEarnedEver),
				   StoredField("_OBF_creditsUsed2BuySomething", &PlayerBase::OBF_creditsUsed2BuySomething),
				   StoredField("_OBF_untilWristRest", &PlayerBase::OBF_untilWristRest),
				   StoredField("_OBF_totalCoinsWristed", &PlayerBase::OBF_totalCoinsWristed),
				   StoredField("_appRaterPopupResult", &PlayerBase::_appRaterPopupResult),
				   StoredField("_OBF_visitedCount_Facebook", &PlayerBase::OBF_visitedCount_Facebook),
				   StoredField("_OBF_visitedCount_Twitter", &PlayerBase::OBF_visitedCount_Twitter),
				   StoredField("_OBF_visitedCount_Instagram", &PlayerBase::OBF_visitedCount_Instagram),
				   StoredField("_OBF_visitedCount_Youtube", &PlayerBase::OBF_visitedCount_Youtube),
				   StoredField("_OBF_appRaterLastDate", &PlayerBase::OBF_appRaterLastDate),
				   StoredField("_OBF_gameStartLastDate", &PlayerBase::OBF_gameStartLastDate),
				   StoredField("_OBF_dailyStartBonusLastDate", &PlayerBase::OBF_dailyStartBonusLastDate),
				   StoredField("_OBF_dailyConsecutiveCount", &PlayerBase::OBF_dailyConsecutiveCount),
				   StoredField("_OBF_dailyBonusesCollected", &PlayerBase::OBF_dailyBonusesCollected),
				   StoredField("_OBF_followBonusesCollected", &PlayerBase::OBF_followBonusesCollected),
				   StoredField("_OBF_forcedADsDisabled3", &PlayerBase::OBF_forcedADsDisabled3),
				   StoredField("_OBF_forcedADCounter", &PlayerBase::OBF_forcedADCounter),
				   StoredField("_OBF_lastADEndedDate", &PlayerBase::OBF_lastADEndedDate),
				   StoredField("_OBF_lastADStartingTime", &PlayerBase::OBF_lastADStartingTime),
				   StoredField("_OBF_theADWasLeftRunning", &PlayerBase::OBF_theADWasLeftRunning),
				   StoredField("_persistentEnemyStats", &PlayerBase::_persistentEnemyStats, WhenUnset::Null),
				   StoredField("_OBF_analytics", &PlayerBase::OBF_analytics, WhenUnset::Omit),
				   StoredField("_OBF_games", &PlayerBase::OBF_games, WhenUnset::Omit),
				   StoredField("_OBF_achievedAchievements", &PlayerBase::OBF_achievedAchievements, WhenUnset::Omit),
				   StoredField("_OBF_unreportedAchievements", &PlayerBase::OBF_unreportedAchievements, WhenUnset::Omit),
				   StoredField("_OBF_scoreBoards", &PlayerBase::OBF_scoreBoards, WhenUnset::Omit),
				   StoredField("_OBF_unreportedBoards", &PlayerBase::OBF_unreportedBoards, WhenUnset::Omit));
};
// Generates the conversion code here, where the tables are visible. PlayerManager.cpp declares the
// same templates extern and depends on these two lines for linking. They belong after the tables,
// since a specialization must be declared before the first use that would instantiate it.
template bool ToBson(const PlayerBase&, std::vector<uint8_t>&);
template bool FromBson(std::span<const uint8_t>, PlayerBase&);
