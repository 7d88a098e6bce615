#pragma once

#include "ui/screens/GUI_Base.h"

class Text;
class UIAnimatorBase;

// The credits counter under the menus. It is also the coin slot: a press adds a free credit or, after many of them,
// asks for a break. Two arrows point a new player to it. It is not a panel: it shows itself whenever the current panel
// asks for it.
class GUI_Underlay : public GUI_Base, public IKeshUpdate_LateSingle {
	COMPONENT(GUI_Underlay, GUI_Base)
public:
	static const Ref<GUI_Underlay>& instance();
	static void forceUpdateCredits();
	static bool IsNextCoinFree(); // else a press only asks for a break

	void OnClickInsertCoins();

	void RestoreVisibility() override;
	void OnUpdateTick(float guiTick) override;
	void OnLateUpdate() override;

protected:
	void OnWake() override;
	void OnEnabled() override;
	void OnStart() override { InitialForceEnable(); }
	void OnDisabled() override;

private:
	void updateCreditsText();
	void RemoveArrowsIfNotNeeded();
	void StepArrows(float guiTick);
	bool HasArrows() const;

	Ref<UIAnimatorBase> buttonCurrentCredits;
	Ref<Text> labelCurrentCredits;
	Ref<UIAnimatorBase> arrowLeft, arrowRight;
	float WaitSecondsBeforeArrowAppear = 7;
	Ref<RectTransform> debugKillRootForBetaTest; // optional; destroyed when the page wakes

	float tutorialTimer = 99999; // seconds until the arrows appear
};
