// What the level page says about a level. A line that has nothing to report stays empty.

#include "core/helpers/ExtensionsText.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelPrintData.h"
#include "game/flow/LevelSetups.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "persistence/Player_Pellucor.h"

namespace {
constexpr std::string_view strNone = "-";

template<class Value> void Write(const Ref<Text>& label, const Value& value) {
	if (Alive(label)) ExtensionsText::Text(*label, value);
}

void WriteIfPositive(const Ref<Text>& nameLabel, std::string_view name, const Ref<Text>& valueLabel, int value) {
	if (value < 1) return;
	Write(nameLabel, name);
	Write(valueLabel, value);
}

void WriteHiScoreWeapons(const LevelData& record, const LevelPrintData& labels) {
	const PlayerWeapon& left = PlayerWeaponSetups::GetSetup(record.OBF_hiScoreWeaponLeft);
	const PlayerWeapon& right = PlayerWeaponSetups::GetSetup(record.OBF_hiScoreWeaponRight);
	if (!left.IsUnlocked() && !right.IsUnlocked()) return;
	Write(labels.lWeaponsName, "Weapons used");
	Write(labels.lWeaponLeft, left.IsUnlocked() ? left.titleName : strNone);
	Write(labels.lWeaponRight, right.IsUnlocked() ? right.titleName : strNone);
}

// In credits, if the player scores nothing else.
int FinishingReward(const LevelSetup& level, int stage) {
	return ScoreBreakDown::CreditsForScore(level.CalcFinishingScore(LevelSetups::CalcLevelDifficultyCurve(stage)));
}

void fillBasicInfo(const LevelSetup& level, const LevelData& record, const LevelPrintData& labels) {
	WriteIfPositive(labels.lClearedName, "Enemies killed", labels.lClearedValue, record.OBF_enemiesShot);
	WriteIfPositive(labels.lRewardName, "Reward Credits", labels.lRewardValue,
					FinishingReward(level, record.CurSelectedStageNum()));
	Write(labels.lHiScoreName, "Hi-Score");
	if (record.HiScore() < 1)
		Write(labels.lHiScoreValue, strNone);
	else
		Write(labels.lHiScoreValue, record.HiScore());
	if (level.myLevelRefName != LevelSetups::TutorialLevelName) WriteHiScoreWeapons(record, labels);
	WriteIfPositive(labels.lStageName, "Cleared", labels.lStageValue, record.MaxStageCleared() + 1);
}
} // namespace

void LevelPrintData::ClearAll() const {
	for (const Ref<Text>& label :
		 {lWeaponsName, lEmpty, lWeaponLeft, lWeaponRight, lHiScoreName, lHiScoreValue, lRewardName, lRewardValue,
		  lRemarksName, lRemarksValue, lClearedName, lClearedValue, lStageName, lStageValue, desc})
		Write(label, "");
}

void LevelSetup::onDesc(const LevelPrintData& labels) const {
	labels.ClearAll();
	Write(labels.desc, desc);
	if (myLevelRefName == LevelSetups::ZenModeLevelName) return;
	fillBasicInfo(*this, GameManager::Progress().PersistentLevelData(myLevelRefName), labels);
}
