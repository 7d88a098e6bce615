#include "ui/pages/ConfigTabs.h"

#include "audio/AudioManager.h"
#include "engine/objects/Describe.h"
#include "input/SensorCalibration.h"
#include "input/SensorManager.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/Open.h"
#include "persistence/services/SocialAPI.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/pages/GUI_BlackOut.h"
#include "ui/pages/GUI_MainMenu.h"
#include "ui/pages/GUI_Overlay.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(PageLayout_ConfigMedia, (uiSliderMusic, uiSliderFX),
		 (OnVolumeMusic, OnVolumeMusicDown, OnVolumeMusicUp, OnVolumeFX, OnVolumeFXDown, OnVolumeFXUp))
DESCRIBE(PageLayout_ConfigControls,
		 (uiSliderHZ, uiSliderSensitivity, uiSliderMovementRange, uiSliderFlipTargetingX, uiSliderFlipTargetingY,
		  uiSliderFlipMovementX, uiSliderFlipMovementY),
		 (OnSliderHZ, OnSliderSmoothness, OnSliderMovementRange, OnFlipTargetingX, OnFlipTargetingY, OnFlipMovementX,
		  OnFlipMovementY, OnClickedCalibrate1, OnClickSetSensorDefaults))
DESCRIBE(PageLayout_ConfigSocial, (uiSliderGameCenter),
		 (OnSwitchGameCenter, OnClickFacebook, OnClickTwitter, OnClickInstagram, OnClickYoutube, OnClickTumblr,
		  OnClickWebsite))
DESCRIBE(PageLayout_ConfigMore, (hideRootOnAndroid), (OnClickCredits, OnClickPrivacy, OnClickGame))

using ConfigPersistent::Saved;

namespace {
void ShowAtOnce(UIControlSlider& slider, float value01) {
	slider.SetValue01(value01);
	slider.ForceReSetSlider();
}

// Moves the slider, with a click when that lights another slot.
void Slide(UIControlSlider& slider, float value01) {
	const int stepBefore = slider.ValueInt();
	slider.SetValue01(value01);
	if (slider.ValueInt() != stepBefore) AudioManager::PlayUIClick();
}

// The bar has one slot per rate, and the lowest rate lights the first.
float RateAsSliderValue(const UIControlSlider& slider) {
	return Lerp(slider.StepSize(), 1, SensorManager::ConvertGyroRate2SliderUV(Saved().GyroRate()));
}
} // namespace

// --- General

void PageLayout_ConfigMedia::WillShow() {
	PageLayoutBase::WillShow();
	ShowAtOnce(*uiSliderMusic, Saved().MusicVolume());
	ShowAtOnce(*uiSliderFX, Saved().SfxVolume());
	// An older version stored values between the slots, and so does a new configuration.
	OnVolumeMusic(Saved().MusicVolume());
	OnVolumeFX(Saved().SfxVolume());
}

void PageLayout_ConfigMedia::OnVolumeMusic(float value01) {
	Saved().SetMusicVolume(uiSliderMusic->Snapped(value01));
	AudioManager::ChangeMusicVolume(Saved().MusicVolume());
	Slide(*uiSliderMusic, Saved().MusicVolume());
}

void PageLayout_ConfigMedia::OnVolumeFX(float value01) {
	Saved().SetSfxVolume(uiSliderFX->Snapped(value01));
	Slide(*uiSliderFX, Saved().SfxVolume());
}

void PageLayout_ConfigMedia::OnVolumeMusicDown() { OnVolumeMusic(Saved().MusicVolume() - uiSliderMusic->StepSize()); }
void PageLayout_ConfigMedia::OnVolumeMusicUp() { OnVolumeMusic(Saved().MusicVolume() + uiSliderMusic->StepSize()); }
void PageLayout_ConfigMedia::OnVolumeFXDown() { OnVolumeFX(Saved().SfxVolume() - uiSliderFX->StepSize()); }
void PageLayout_ConfigMedia::OnVolumeFXUp() { OnVolumeFX(Saved().SfxVolume() + uiSliderFX->StepSize()); }

// --- Controls

void PageLayout_ConfigControls::WillShow() {
	PageLayoutBase::WillShow();
	setupSliders();
	OnSliderMovementRange(Saved().GyroMovementRange()); // an older version stored values between the slots
	OnSliderSmoothness(Saved().GyroSmoothness());
}

void PageLayout_ConfigControls::setupSliders() {
	ShowAtOnce(*uiSliderHZ, RateAsSliderValue(*uiSliderHZ));
	ShowAtOnce(*uiSliderSensitivity, Saved().GyroSmoothness());
	ShowAtOnce(*uiSliderMovementRange, Saved().GyroMovementRange());
	ShowAtOnce(*uiSliderFlipTargetingX, Saved().GyroFlipTargetingX());
	ShowAtOnce(*uiSliderFlipTargetingY, Saved().GyroFlipTargetingY());
	ShowAtOnce(*uiSliderFlipMovementX, Saved().GyroFlipMovementX());
	ShowAtOnce(*uiSliderFlipMovementY, Saved().GyroFlipMovementY());
}

void PageLayout_ConfigControls::OnSliderHZ(float value01) {
	const int before = Saved().GyroRate();
	Saved().SetGyroRate(SensorManager::ConvertSliderUV2GyroRate(value01));
	if (Saved().GyroRate() != before) AudioManager::PlayUIClick();
	uiSliderHZ->SetValue01(RateAsSliderValue(*uiSliderHZ));
}

void PageLayout_ConfigControls::OnSliderMovementRange(float value01) {
	Saved().SetGyroMovementRange(uiSliderMovementRange->Snapped(value01));
	Slide(*uiSliderMovementRange, Saved().GyroMovementRange());
}

void PageLayout_ConfigControls::OnSliderSmoothness(float value01) {
	const float snapped = uiSliderSensitivity->Snapped(value01);
	Saved().SetGyroSmoothness(snapped > uiSliderSensitivity->StepSize() ? snapped : 0); // the first step means off
	Slide(*uiSliderSensitivity, Saved().GyroSmoothness());
}

void PageLayout_ConfigControls::OnFlipTargetingX() {
	Saved().SetGyroFlipTargetingX(!Saved().GyroFlipTargetingX());
	setupSliders();
}

void PageLayout_ConfigControls::OnFlipTargetingY() {
	Saved().SetGyroFlipTargetingY(!Saved().GyroFlipTargetingY());
	setupSliders();
}

void PageLayout_ConfigControls::OnFlipMovementX() {
	Saved().SetGyroFlipMovementX(!Saved().GyroFlipMovementX());
	setupSliders();
}

void PageLayout_ConfigControls::OnFlipMovementY() {
	Saved().SetGyroFlipMovementY(!Saved().GyroFlipMovementY());
	setupSliders();
}

void PageLayout_ConfigControls::OnClickedCalibrate1() {
	if (SensorManager::IsInitialized()) PanelManager::ShowView_Stacked(PanelManager::common_Calibrate);
}

void PageLayout_ConfigControls::OnClickSetSensorDefaults() {
	SensorCalibration::Force2Defaults();
	Saved().ResetGyroSettings();
	setupSliders();
}

// --- Social

void PageLayout_ConfigSocial::WillShow() {
	PageLayoutBase::WillShow();
	setupSliders();
}

void PageLayout_ConfigSocial::setupSliders() {
	if (Alive(uiSliderGameCenter)) ShowAtOnce(*uiSliderGameCenter, !Saved().IsSocialDisabled());
}

void PageLayout_ConfigSocial::OnSwitchGameCenter() {
	Saved().SetIsSocialDisabled(!Saved().IsSocialDisabled());
	SocialAPI::SociaLogIn(); // does nothing while switched off
	setupSliders();
}

void PageLayout_ConfigSocial::VisitCounted(void (*openLink)(), int (PlayerBase::*visits)() const,
										   void (PlayerBase::*setVisits)(int)) {
	if (!PanelManager::CanSwitchPanel()) return;
	PlayerBase& player = *PlayerManager::Default();
	const int visitsBefore = (player.*visits)();
	(player.*setVisits)(visitsBefore + 1);
	canGiveCredits = visitsBefore == 0;
	Visit(openLink);
}

void PageLayout_ConfigSocial::Visit(void (*openLink)()) {
	if (!PanelManager::CanSwitchPanel()) return;
	GUI_BlackOut::SetOnBlackCallback_Finished([page = Ref(this)] { page->giveCredits(); });
	GUI_MainMenu::OpenExternalURL(openLink);
}

void PageLayout_ConfigSocial::giveCredits() const {
	if (canGiveCredits) GUI_Overlay::instance()->ShowSocialFollowerPopup();
}

void PageLayout_ConfigSocial::OnClickFacebook() {
	VisitCounted(&Open::callbackFacebook, &PlayerBase::VisitedCount_Facebook, &PlayerBase::SetVisitedCount_Facebook);
}

void PageLayout_ConfigSocial::OnClickTwitter() {
	VisitCounted(&Open::callbackTwitter, &PlayerBase::VisitedCount_Twitter, &PlayerBase::SetVisitedCount_Twitter);
}

void PageLayout_ConfigSocial::OnClickInstagram() {
	VisitCounted(&Open::callbackInstagram, &PlayerBase::VisitedCount_Instagram, &PlayerBase::SetVisitedCount_Instagram);
}

void PageLayout_ConfigSocial::OnClickYoutube() {
	VisitCounted(&Open::callbackYoutube, &PlayerBase::VisitedCount_Youtube, &PlayerBase::SetVisitedCount_Youtube);
}

void PageLayout_ConfigSocial::OnClickTumblr() { Visit(&Open::callbackTumblr); }
void PageLayout_ConfigSocial::OnClickWebsite() { Visit(&Open::callbackWebsite); }

// --- More

void PageLayout_ConfigMore::OnWake() {
	if (Alive(hideRootOnAndroid)) Destroy(*hideRootOnAndroid);
	PageLayoutBase::OnWake();
}

void PageLayout_ConfigMore::OnClickCredits() { PanelManager::ShowView_Stacked(PanelManager::common_Credits); }
void PageLayout_ConfigMore::OnClickPrivacy() { GUI_MainMenu::OpenExternalURL(&Open::callbackPrivacy); }

void PageLayout_ConfigMore::OnClickGame(std::string_view name) {
	if (name == "othergame") GUI_MainMenu::OpenExternalURL(&Open::callbackOtherGame);
}
