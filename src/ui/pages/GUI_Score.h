#pragma once

#include "ui/screens/GUI_Base.h"

class KilledInfoFiller;
class ScoreInfoFiller;
class Text;
class UIAnimatorBase;

// The page shown after a game, unless the player left it for the menu. It books the result into the player's records
// the moment the game ends, then presents it: the score lines, what was destroyed and collected, and the buttons that
// lead on.
class GUI_Score : public GUI_Base {
	COMPONENT(GUI_Score, GUI_Base)
public:
	enum class LevelResult { None, Died, FinishedAlive, BonusVictory, Exit };

	static const Ref<GUI_Score>& instance(); // null until the page's scene is loaded

	// Books the game that just ended. Further results are ignored until the page has been hidden.
	static void SetCurrentLevelResult(LevelResult result);
	static LevelResult lastGameResult();

	void OnClickedCommonNext();
	void OnClickedRetryAlways();
	void OnClickedChangeWeapons();
	void OnClickedCancel();
	void OnClickAd();

	void RestoreVisibility() override;
	void HidePanel() override;
	void OnUpdateTick(float guiTick) override;

protected:
	void initRefs() override;
	void OnWake() override;

private:
	enum class NextButtonMode { None, Retry, NextStage, FinishTutorial };

	void PlaceVerdict();
	void forceResetGUI();
	void becameVisibleSetup4GameResult();
	void blockPressesAfterFight();
	void playerFinished();
	void setNextButtonMode(NextButtonMode mode);
	void setupDestroyedEnemiesListAndAllScoreInfo_AtRestoreVisbility();
	void onScorePanelFullyVisible();
	void checkVideoAd();
	void giveBonusReward();

	// Bound by the page file.
	Ref<PageLayoutBase> pageVisibilityTester; // the page counts as fully visible once this has slid in
	Ref<RectTransform> rootTitleFinished, rootTitleFailed, rootTitleRecord;
	Ref<RectTransform> rootButtonNext, rootWatchAd, rootButtonRetryOptional, rootButtonChangeWeaponsOptional;
	Ref<RectTransform> debugRootToKillOnRelease;
	Ref<UIAnimatorBase> pressBlocker; // covers the page until it has faded out
	Ref<ScoreInfoFiller> scoreFiller;
	Ref<KilledInfoFiller> killedFiller;

	// Found below those roots.
	Ref<UIAnimatorBase> titleFinished, titleFailed, titleRecord;
	Ref<UIAnimatorBase> animNextButton, buttonWatchAd, buttonRetryOptional, buttonChangeWeaponsOptional;
	Ref<Text> labelNextButton, buttonAdLabel;

	NextButtonMode currentNextButtonMode = NextButtonMode::None;
	bool checkedAlreadyOnceAfterPanelFullyVisible = false;
	float verdictHeight = 0; // where the title rests
};
