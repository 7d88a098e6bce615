#pragma once

#include "ui/screens/GUI_Base.h"
#include "ui/screens/PageLayoutBase.h"

class LevelInfoFiller;
class Text;
class UIControlSlider;

// The sliding part of the level page: the level's name and its info block.
class PageLayout_Tunnels : public PageLayoutBase {
	COMPONENT(PageLayout_Tunnels, PageLayoutBase)
public:
	static void ResetAllStagesToLatest(); // selects the first stage not yet cleared, in every level

	void UpdatePageInfo();
	void WillShow() override;

protected:
	void OnWake() override;

private:
	Ref<LevelInfoFiller> infoFiller;
	Ref<RectTransform> rootLevelName;
	Ref<Text> textLevelName;
};

// The page on which the player browses the levels and picks a stage. The tutorial and art mode start from here; the
// other levels go on to the weapon page.
class GUI_LevelSelection : public GUI_Base {
	COMPONENT(GUI_LevelSelection, GUI_Base)
public:
	static void OpenPanelWithLatestSettings();

	void OnClickPrevLevel() { StepLevel(-1); }
	void OnClickNextLevel() { StepLevel(+1); }
	void OnClickLevelDown() { StepStage(-1); }
	void OnClickLevelUp() { StepStage(+1); }
	void OnClickBack();
	void OnClickContinue();

	void RestoreVisibility() override;
	void OnUpdateTick(float guiTick) override;

protected:
	void initRefs() override;

private:
	void StepLevel(int step);
	void StepStage(int step);
	void updateCurrentLevelInfo();

	// Bound by the page file.
	Ref<RectTransform> rootSliderLevelIndicatorBackground, rootSliderLevelIndicatorShow, rootNextButton;
	Ref<PageLayout_Tunnels> tunnelFiller;

	// Found below those roots.
	Ref<UIControlSlider> sliderLevelIndicatorBackground, sliderLevelIndicatorShow;
	Ref<UIAnimatorBase> animNextButton;
};
