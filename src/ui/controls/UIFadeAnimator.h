#pragma once

#include "palette/ColorSet.h"
#include "ui/controls/UIAnimatorBase.h"

#include <vector>

class Graphic;
class UIEffectPars;

// Fades an element in and out: text, icon, shape or button. Its power runs from 0, invisible, to 1; while it is seen it
// also pulses a little. An element takes clicks only once it is fully there.
class UIFadeAnimator : public UIAnimatorBase {
	COMPONENT(UIFadeAnimator, UIAnimatorBase)
public:
	enum class ShowMode { Never, Always, RaycastOver0, RaycastAt1 }; // when it takes clicks

	bool IsVisible() const { return curLerpPower > 0; }
	bool IsHidden() const { return curLerpPower <= 0; }
	bool IsFullPower() const { return curLerpPower >= visualPowerLerpTarget; }

	void OnPanelShow(FadeMode mode) override;
	void OnPanelHide(FadeMode mode) override;
	void OnActiveBlink() override; // flares up for a moment
	void OnUpdateTick(float tick); // called by its page in each frame
	void ForceSetPower(float value);
	void ClonePulsePhase(const UIFadeAnimator& other);
	void sliderSetNewColor(ColorSet color);

	float visualPowerLerpTarget = 0;
	// Seconds for a whole fade: when the panel changes, and otherwise.
	float panelFadeInSpeed = 0.3f, panelFadeOutSpeed = 0.3f;
	float fadeInSpeed2 = 0.13f, fadeOutSpeed2 = 0.13f;
	float pulseSpeed2 = 0.5652161f; // seconds for each radian
	float pulsePower2 = 0.0614459f;
	float curPulsePhase = 0;
	bool isFaderActive = true;
	std::vector<Ref<UIEffectPars>> uiEffects; // what it drives; found below it when the file names none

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
	float pulse_ = 0; // that the effects have now
};
