#pragma once

#include "engine/base/Math.h"
#include "ui/screens/GUI_Base.h"

class UIControlSlider;

// The page of art mode: speed and turns on two sliders, in a bar that leaves when nobody touches it.
class GUI_ZenHUD : public GUI_Base {
	COMPONENT(GUI_ZenHUD, GUI_Base)
public:
	static const Ref<GUI_ZenHUD>& instance(); // none when there is no such page

	void ResetJustBeforeGameStarts_ThePanelIsNOTVisibleYet();
	static void ResetAtZenLogicFirstBit(); // gives the flight its first speed and turns

	void OnSliderSpeed(float newRate);
	void OnSliderTurns(float newRate);
	void OnToggleZenModeMenu();
	void OnClickExitZen();

	void RestoreVisibility() override;
	void OnUpdateTick(float guiTick) override;

protected:
	void initRefs() override;
	void OnWake() override;

private:
	void ShowBar(bool slidersAtOnce);
	void HideBar();
	void MoveBar(float lerp);

	static constexpr float DefaultSpeed = 0.2f, DefaultTurns = 0.2f;

	float ZenMenuFadeOutTimeSeconds = 3;
	Vec2 limitedSpeedMinMax{10, 200}, limitedTurnMinMax{0, 1}; // at both ends of the sliders
	Ref<RectTransform> rootSliderSpeed, rootSliderTurns, rootMoverBottomControls;
	Ref<UIControlSlider> uiSliderSpeed, uiSliderTurns;

	float zenFadeOutTimer = 0; // since the last touch
	bool zenModeVisible = false;
	bool locationsTaken_ = false;
	Vec2 initialControlsLocation, hiddenControlsLocation;
	float barLerp_ = 1; // 1 in its place, 0 below the screen
	float curWantedSpeed = 0.5f, curWantedTurns = 0.5f;
};
