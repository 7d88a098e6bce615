#pragma once

#include "engine/base/Math.h"
#include "ui/screens/GUI_Base.h"

class UIControlSlider;

// Art mode's HUD: sliders for speed and turns, in a bar that slides away, and the pointer with it, after a few idle
// seconds.
class GUI_ZenHUD : public GUI_Base {
	COMPONENT(GUI_ZenHUD, GUI_Base)
public:
	static const Ref<GUI_ZenHUD>& instance(); // null until the page's scene is loaded

	void ResetJustBeforeGameStarts_ThePanelIsNOTVisibleYet();
	static void ResetAtZenLogicFirstBit(); // applies the default speed and turn rate

	void OnSliderSpeed(float newRate);
	void OnSliderTurns(float newRate);
	void OnToggleZenModeMenu();
	void OnClickExitZen();

	void RestoreVisibility() override;
	void OnUpdateTick(float guiTick) override;

protected:
	void OnWake() override;
	void initRefs() override;

private:
	void ShowBar();
	void MoveBar(float lerp);

	static constexpr float DefaultSpeed = 0.2f, DefaultTurns = 0.2f;

	float ZenMenuFadeOutTimeSeconds = 3;
	// At slider positions 0 and 1.
	Vec2 limitedSpeedMinMax{10, 200};
	Vec2 limitedTurnMinMax{0, 1};
	Ref<RectTransform> rootSliderSpeed, rootSliderTurns, rootMoverBottomControls;
	Ref<UIControlSlider> uiSliderSpeed, uiSliderTurns;

	float zenFadeOutTimer = 0; // seconds since the last touch
	bool zenModeVisible = false;
	Vec2 initialControlsLocation, hiddenControlsLocation;
	float barLerp_ = 1; // 1 shown, 0 below the screen
	float curWantedSpeed = 0.5f, curWantedTurns = 0.5f;
};
