#pragma once

#include "palette/ColorSet.h"
#include "ui/controls/UIAnimatorBase.h"

#include <vector>

class Graphic;
class UIEffectPars;

// Fades a text, icon, shape or button in and out. Its power runs from 0 (invisible) to 1, and pulses slightly while it
// is visible. By default the element takes clicks only at full power.
class UIFadeAnimator : public UIAnimatorBase {
	COMPONENT(UIFadeAnimator, UIAnimatorBase)
public:
	enum class ShowMode { Never, Always, RaycastOver0, RaycastAt1 }; // when it takes clicks

	bool IsVisible() const { return curLerpPower > 0; }
	bool IsHidden() const { return curLerpPower <= 0; }
	bool IsFullPower() const { return curLerpPower >= visualPowerLerpTarget; }

	void OnPanelShow(FadeMode mode) override;
	void OnPanelHide(FadeMode mode) override;
	void OnActiveBlink() override; // a short flash
	void OnUpdateTick(float tick); // called by its flip page every frame
	void FadeTo(float power);      // as an interaction
	void ForceSetPower(float value);
	void ClonePulsePhase(const UIFadeAnimator& other);
	void sliderSetNewColor(ColorSet color);

	float visualPowerLerpTarget = 0;
	// Fade durations in seconds: for panel changes, and for interactions.
	float panelFadeInSpeed = 0.3f, panelFadeOutSpeed = 0.3f;
	float fadeInSpeed2 = 0.13f, fadeOutSpeed2 = 0.13f;
	float pulseSpeed2 = 0.5652161f; // seconds per radian
	float pulsePower2 = 0.0614459f;
	float curPulsePhase = 0;
	bool isFaderActive = true;
	std::vector<Ref<UIEffectPars>> uiEffects; // the effects that it drives; by default those below it

protected:
	void OnWake() override;
	void OnStart() override;

private:
	void UpdateClickable();
	void setNewPowers(float power, bool force);

	ShowMode clickableMode = ShowMode::RaycastAt1;
	Ref<Graphic> myRaycastCatcher;
	FadeMode currentMode = FadeMode::Force;
	float curLerpPower = 0;
	float pulse_ = 0; // the brightness offset last applied to the effects
};
