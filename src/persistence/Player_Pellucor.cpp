#include "persistence/Player_Pellucor.h"

#include "core/containers/Strings.h"
#include "engine/base/PerApp.h"
#include "persistence/PlayerBase.h"

namespace {
constexpr const char* NO_WEAPON = "null";

struct LevelNames {
	bool (*isLevel)(std::string_view) = [](std::string_view) { return true; };
};
} // namespace

void LevelData::HackResetToUnplayed() {
	OBF_enemiesShot = 0;
	OBF_maxStageCleared = -1;
	OBF_hiScore = 0;
}

void Player_Pellucor::SetLevelTest(bool (*isLevel)(std::string_view)) { PerApp<LevelNames>().isLevel = isLevel; }

void Player_Pellucor::SetLastPlayedLevelRefName(std::string_view name) {
	Change(OBF_lastPlayedLevelRefName, std::string(PerApp<LevelNames>().isLevel(name) ? name : "level_thriller"));
}

Player_Pellucor::WeaponUpgradeData& Player_Pellucor::Weapon(std::string_view weapon) {
	if (!OBF_persistentWeaponUpgrades) OBF_persistentWeaponUpgrades.emplace();
	const std::string name(weapon);
	OBF_persistentWeaponUpgrades->TryAdd(name, {.OBF_weaponRefName = name});
	return OBF_persistentWeaponUpgrades->At(name);
}

void Player_Pellucor::SetLastUsedWeaponPower(std::string_view weapon, int powerLevel) {
	WeaponUpgradeData& data = Weapon(weapon);
	data.OBF_lastUsedPowerLevel = powerLevel;
	data.OBF_upgradeBought = std::max(data.OBF_upgradeBought, powerLevel);
}

void Player_Pellucor::SetWeaponTutorialSeen(std::string_view weapon, bool seen) {
	Weapon(weapon).OBF_tutorialSeen = seen;
	Dirty();
}

void Player_Pellucor::AddWeaponShootCount(std::string_view weapon) {
	Weapon(weapon).OBF_shotCount++;
	Dirty();
}

EnemyData Player_Pellucor::PersistentEnemyData(std::string_view enemy) {
	if (!OBF_persistentEnemyData) OBF_persistentEnemyData.emplace();
	return (*OBF_persistentEnemyData)[std::string(enemy)];
}

void Player_Pellucor::PersistentEnemyData(std::string_view enemy, const EnemyData& data) {
	if (!OBF_persistentEnemyData) OBF_persistentEnemyData.emplace();
	OBF_persistentEnemyData->AddReplace(std::string(enemy), data);
	Dirty();
}

LevelData Player_Pellucor::PersistentLevelData(std::string_view level) {
	if (!OBF_persistentLevelData) OBF_persistentLevelData.emplace();
	const std::string name(level);
	OBF_persistentLevelData->TryAdd(name, {.OBF_weaponLeft = NO_WEAPON,
										   .OBF_weaponRight = NO_WEAPON,
										   .OBF_hiScoreWeaponLeft = NO_WEAPON,
										   .OBF_hiScoreWeaponRight = NO_WEAPON});
	return OBF_persistentLevelData->At(name);
}

void Player_Pellucor::PersistentLevelData(std::string_view level, const LevelData& data) {
	if (!OBF_persistentLevelData) OBF_persistentLevelData.emplace();
	OBF_persistentLevelData->AddReplace(std::string(level), data);
	Dirty();
}

void Player_Pellucor::Validate() {
	if (OBF_maxShield <= 1) SetMaxShield(SHIELD_ENERGY_BASE);
	if (!OBF_persistentLevelData) return;
	// An older version stored the chosen weapons beside a hi-score, also those that stayed behind locked.
	for (auto& [name, level] : *OBF_persistentLevelData)
		for (std::string* weapon : {&level.OBF_hiScoreWeaponLeft, &level.OBF_hiScoreWeaponRight})
			if (!IsEmpty(*weapon) && GetLastUsedWeaponPower(*weapon) == 0) *weapon = NO_WEAPON;
}

void Player_Pellucor::Dirty() {
	if (myPlayer) myPlayer->Dirty();
}
