#pragma once

#include "engine/objects/Object.h"

class Text;
class UIAnimatorBase;

// The labels of the level page that a level's description is written into.
struct LevelPrintData {
	Ref<Text> lWeaponsName, lEmpty, lWeaponLeft, lWeaponRight;
	Ref<Text> lHiScoreName, lHiScoreValue;
	Ref<Text> lRewardName, lRewardValue;
	Ref<Text> lRemarksName, lRemarksValue;
	Ref<Text> lClearedName, lClearedValue; // enemies killed
	Ref<Text> lStageName, lStageValue;     // stages cleared
	Ref<Text> desc;
	Ref<UIAnimatorBase> animLineStageName, animLineStageValue;

	void ClearAll() const; // empties the labels; a page may leave out those it doesn't show
};
