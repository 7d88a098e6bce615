#pragma once

#include "game/flow/LevelPrintData.h"
#include "ui/screens/PageLayoutBase.h"

#include <string_view>

class RawImage;

// The info block of the level page: the selected level's image, description and records, and the stage selector.
class LevelInfoFiller : public FillerBase {
	COMPONENT(LevelInfoFiller, FillerBase)
public:
	// Lowers the record's selected and cleared stages to what the level allows.
	static void fixStageLimit(std::string_view levelName);

	void UpdateLevelInfo();

protected:
	void initRefs() override;

private:
	void UpdateStageSelector(int stage, bool isShown);

	// Bound by the page file.
	Ref<RectTransform> rootWeaponName, rootEmpty, rootWpnLeft, rootWpnRight, rootHiscoreName, rootHiscoreValue;
	Ref<RectTransform> rootRewardName, rootRewardValue, rootRemarksName, rootRemarksValue;
	Ref<RectTransform> rootClearedName, rootClearedValue, rootLine6, rootLine6b, rootDescription;
	Ref<RectTransform> rootSelectedDifficulty, rootStageLeftButton, rootStageRightButton, rootMoverStageSelector;
	Ref<RectTransform> rootRawSprite;
	Ref<UIAnimatorBase> animLockIcon;
	Ref<UIOrdererBase> recordRows; // closes the gaps that empty rows would leave

	// Found below those roots.
	LevelPrintData infoArea;
	Ref<Text> labelSelectedDifficulty;
	Ref<UIAnimatorBase> animStageLeftButton, animStageRightButton;
	Ref<RawImage> rawLevelIcon;
	Vec2 storedStageSelectorLocation;
};
