#include "ui/hud/GUI_ZenHUD.h"

#include "engine/canvas/RectTransform.h"
#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "game/modes/Logic_Zen.h"
#include "game/tunnel/TunnelManager.h"
#include "maths/Lerpers.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/screens/PageInstance.h"

DESCRIBE(GUI_ZenHUD,
		 (ZenMenuFadeOutTimeSeconds, limitedSpeedMinMax, limitedTurnMinMax, rootSliderSpeed, rootSliderTurns,
		  rootMoverBottomControls, uiSliderSpeed, uiSliderTurns),
		 (OnSliderSpeed, OnSliderTurns, OnToggleZenModeMenu, OnClickExitZen))

const Ref<GUI_ZenHUD>& GUI_ZenHUD::instance() { return PageInstance<GUI_ZenHUD>(); }

void GUI_ZenHUD::OnWake() {
	GUI_Base::OnWake();
	PageInstance<GUI_ZenHUD>() = this;
}

void GUI_ZenHUD::initRefs() {
	const auto find = [](Ref<UIControlSlider>& slider, const Ref<RectTransform>& root) {
		if (slider == nullptr && Alive(root)) slider = root->FindBelow<UIControlSlider>();
	};
	find(uiSliderSpeed, rootSliderSpeed);
	find(uiSliderTurns, rootSliderTurns);
}

void GUI_ZenHUD::ResetJustBeforeGameStarts_ThePanelIsNOTVisibleYet() {
	curWantedSpeed = DefaultSpeed;
	curWantedTurns = DefaultTurns;
}

void GUI_ZenHUD::ResetAtZenLogicFirstBit() {
	const Ref<GUI_ZenHUD>& page = instance();
	if (!Alive(page)) return;
	page->OnSliderSpeed(DefaultSpeed);
	page->OnSliderTurns(DefaultTurns);
}

void GUI_ZenHUD::OnSliderSpeed(float newRate) {
	zenFadeOutTimer = 0;
	curWantedSpeed = newRate;
	if (Alive(uiSliderSpeed)) uiSliderSpeed->SetValue01(newRate);
	TunnelManager::SetNewGameSpeed(Lerp(limitedSpeedMinMax.x, limitedSpeedMinMax.y, newRate), TunnelManager::Menu);
	TunnelManager::StoreCurrentSpeedTargetAsDefault();
}

void GUI_ZenHUD::OnSliderTurns(float newRate) {
	zenFadeOutTimer = 0;
	curWantedTurns = newRate;
	if (Alive(uiSliderTurns)) uiSliderTurns->SetValue01(newRate);
	Logic_Zen::SetUserTurnRate(Lerp(limitedTurnMinMax.x, limitedTurnMinMax.y, newRate));
}

void GUI_ZenHUD::ShowBar(bool slidersAtOnce) {
	zenModeVisible = true;
	zenFadeOutTimer = 0;
	const auto set = [&](const Ref<UIControlSlider>& slider, float value) {
		if (!Alive(slider)) return;
		slider->SetValue01(value);
		if (slidersAtOnce) slider->ForceReSetSlider();
	};
	set(uiSliderSpeed, curWantedSpeed);
	set(uiSliderTurns, curWantedTurns);
}

void GUI_ZenHUD::HideBar() {
	zenModeVisible = false;
	zenFadeOutTimer = ZenMenuFadeOutTimeSeconds;
}

void GUI_ZenHUD::MoveBar(float lerp) {
	barLerp_ = Clamp01(lerp);
	if (Alive(rootMoverBottomControls))
		rootMoverBottomControls->SetAnchoredPosition(
			Lerp(hiddenControlsLocation, initialControlsLocation, Lerpers::SmoothStep01(barLerp_)));
}

void GUI_ZenHUD::OnToggleZenModeMenu() {
	if (zenModeVisible)
		HideBar();
	else
		ShowBar(true);
}

void GUI_ZenHUD::RestoreVisibility() {
	GUI_Base::RestoreVisibility();
	// Once only: the run may have been left while the bar was hidden.
	if (!locationsTaken_ && Alive(rootMoverBottomControls)) {
		initialControlsLocation = rootMoverBottomControls->AnchoredPosition();
		hiddenControlsLocation = initialControlsLocation - Vec2{0, 300};
		locationsTaken_ = true;
	}
	ShowBar(false); // the sliders fade in with the page
	MoveBar(1);
}

void GUI_ZenHUD::OnUpdateTick(float guiTick) {
	GUI_Base::OnUpdateTick(guiTick);
	if (locationsTaken_ && barLerp_ != float(zenModeVisible)) // it slides for a quarter of a second
		MoveBar(barLerp_ + (zenModeVisible ? guiTick : -guiTick) / 0.25f);
	if (!IsVisible() || zenFadeOutTimer >= ZenMenuFadeOutTimeSeconds) return;
	zenFadeOutTimer += guiTick;
	if (zenFadeOutTimer >= ZenMenuFadeOutTimeSeconds) HideBar();
}

void GUI_ZenHUD::OnClickExitZen() { GameManager::TryDoLogicChange("mainmenu", false); }
