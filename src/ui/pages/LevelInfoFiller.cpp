#include "ui/pages/LevelInfoFiller.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "engine/canvas/RawImage.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"
#include "game/flow/LevelSetups.h"
#include "ui/pages/SelectedLevel.h"
#include "ui/screens/UIOrderer.h"

DESCRIBE(LevelInfoFiller,
		 (rootWeaponName, rootEmpty, rootWpnLeft, rootWpnRight, rootHiscoreName, rootHiscoreValue, rootRewardName,
		  rootRewardValue, rootRemarksName, rootRemarksValue, rootClearedName, rootClearedValue, rootLine6, rootLine6b,
		  rootDescription, rootSelectedDifficulty, rootStageLeftButton, rootStageRightButton, rootMoverStageSelector,
		  rootRawSprite, animLockIcon, recordRows),
		 ())

void LevelInfoFiller::initRefs() {
	using ExtensionsRectTransforms::FindButtonData;
	FindButtonData(*rootWeaponName, infoArea.lWeaponsName);
	FindButtonData(*rootEmpty, infoArea.lEmpty);
	FindButtonData(*rootWpnLeft, infoArea.lWeaponLeft);
	FindButtonData(*rootWpnRight, infoArea.lWeaponRight);
	FindButtonData(*rootHiscoreName, infoArea.lHiScoreName);
	FindButtonData(*rootHiscoreValue, infoArea.lHiScoreValue);
	FindButtonData(*rootRewardName, infoArea.lRewardName);
	FindButtonData(*rootRewardValue, infoArea.lRewardValue);
	FindButtonData(*rootRemarksName, infoArea.lRemarksName);
	FindButtonData(*rootRemarksValue, infoArea.lRemarksValue);
	FindButtonData(*rootClearedName, infoArea.lClearedName);
	FindButtonData(*rootClearedValue, infoArea.lClearedValue);
	FindButtonData(*rootLine6, infoArea.lStageName, infoArea.animLineStageName);
	FindButtonData(*rootLine6b, infoArea.lStageValue, infoArea.animLineStageValue);
	FindButtonData(*rootDescription, infoArea.desc);
	FindButtonData(*rootSelectedDifficulty, labelSelectedDifficulty);
	FindButtonData(*rootStageLeftButton, animStageLeftButton);
	FindButtonData(*rootStageRightButton, animStageRightButton);
	FindButtonData(*rootRawSprite, rawLevelIcon);
	storedStageSelectorLocation = rootMoverStageSelector->AnchoredPosition();
}

void LevelInfoFiller::fixStageLimit(std::string_view levelName) {
	const int limit = LevelSetups::MaxStageLimit(levelName);
	LevelData record = GameManager::Progress().PersistentLevelData(levelName);
	if (record.MaxStageCleared() <= limit && record.CurSelectedStageNum() <= limit) return;
	record.MaxStageFix(std::min(record.MaxStageCleared(), limit));
	record.SetCurSelectedStageNum(std::min(record.CurSelectedStageNum(), limit));
	GameManager::Progress().PersistentLevelData(levelName, record);
}

void LevelInfoFiller::UpdateLevelInfo() {
	const std::string& name = SelectedLevel::Name();
	const LevelSetup& level = LevelSetups::GetLevelStaticData(name);
	const bool isArtMode = name == LevelSetups::ZenModeLevelName;
	const bool isEndless = level.levelLengthMode == LevelLengthMode::Infinite;
	if (isEndless) SelectedLevel::SelectStage(0);
	fixStageLimit(name);
	const LevelData record = SelectedLevel::Record();
	const int stage = isArtMode ? -1 : record.CurSelectedStageNum();

	level.onDesc(infoArea);
	const bool isDangerous = LevelSetups::IsLast5PhaseStage(stage);
	infoArea.lRemarksName->SetText(isDangerous ? "Remarks" : "");
	infoArea.lRemarksValue->SetText(isDangerous ? "Danger" : "");
	recordRows->ShowNowForceRealign();

	animLockIcon->SetShown(!level.isPlayable(), FadeMode::Force);
	rawLevelIcon->SetTexture(level.lvlIcon);
	UpdateStageSelector(stage, !isArtMode && !isEndless && record.MaxStageCleared() >= 0);
}

void LevelInfoFiller::UpdateStageSelector(int stage, bool isShown) {
	constexpr float OFF_SCREEN_Y = 2000;
	if (stage < 0)
		labelSelectedDifficulty->SetText("");
	else
		LevelSetups::ShowInfoPrint(SelectedLevel::Name(), stage, labelSelectedDifficulty.Get());
	rootMoverStageSelector->SetAnchoredPosition(isShown ? storedStageSelectorLocation
														: Vec2{storedStageSelectorLocation.x, OFF_SCREEN_Y});
	animStageLeftButton->SetShown(stage > 0, FadeMode::Force);
	animStageRightButton->SetShown(stage < LevelSetups::MaxStageLimit(SelectedLevel::Name()), FadeMode::Force);
}
