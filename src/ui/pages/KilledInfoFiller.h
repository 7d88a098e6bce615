#pragma once

#include "ui/screens/PageLayoutBase.h"

#include <vector>

struct EnemySetup;
class UI_3DObject;
class UIControlSlider;

// The score page's list of what the player met: collected items, then enemies by rising worth. It shows one entry at a
// time with its model, and moves on by itself or when it is touched.
class KilledInfoFiller : public FillerBase {
	COMPONENT(KilledInfoFiller, FillerBase)
public:
	int StartKilledListScroller(); // builds the list from the game's statistics; returns its length
	void CloseFiller();
	void OnTick(float tick) override;
	void OnClickSwitchKilledEnemy();

	static int calcNiceRatio(int value, int maxValue); // in percent, rounded down

protected:
	void initRefs() override;

private:
	struct KillListInfo {
		const EnemySetup* setup;
		bool imEnemy; // else a collected item
		int killedCount = 0, encounteredCount = 0, collectedCount = 0;
		int score = 0; // paid for the kills
		float baseScoreValue = 0;

		float CompareValue() const { return baseScoreValue; }
	};

	void BuildList();
	void ShowNext();
	void switchEnemy();
	void fillInfo(const KillListInfo& entry);
	void clearAllText();

	Ref<RectTransform> rootEnemyName, rootDescription;
	Ref<RectTransform> rootKilledName, rootKilledValue, rootRatioName, rootRatioValue;
	Ref<RectTransform> rootScoreName, rootScoreValue, rootCreditsName, rootCreditsValue;
	Ref<RectTransform> rootSliderBG, rootSliderFG;
	Ref<UIControlSlider> sliderCurrentEnemyBG, sliderCurrentEnemyFG; // a dot for each entry; the shown entry's dot
	Ref<UI_3DObject> object3D;
	float switchSeconds = 2;

	std::vector<KillListInfo> killScrollerList;
	int currentShownItem = 0;
	float changeTimer = 0; // since the last switch
};
