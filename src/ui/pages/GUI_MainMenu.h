#pragma once

#include "engine/frame/Schedule.h"
#include "ui/screens/GUI_Base.h"

class LogoAnimator;
class Text;
class UI_3DObject;
class UIAnimatorBase;

// The title page. START costs one credit, except for a new player's tutorial; the other buttons appear as the player
// progresses. Each showing also checks whether the daily bonus or the rating question is due.
class GUI_MainMenu : public GUI_Base {
	COMPONENT(GUI_MainMenu, GUI_Base)
public:
	static const Ref<GUI_MainMenu>& instance();
	static void OpenExternalURL(void (*onBlackCallback)()); // runs one of Open's callbacks behind the black-out

	void OnClickStartGame();
	void OnClickGiftCredits();
	void OnClickConfig();
	void OnClickSensorTutorialConfig();
	void OnClickAchievements();
	void OnClickFacebook();
	void OnClickTwitter();
	void OnClickInstagram();
	void OnClickYoutube();
	void OnClickTumblr();
	void OnClickWebsite();

	void RestoreVisibility() override;
	void HidePanel() override;
	void OnUpdateTick(float guiTick) override;

protected:
	void initRefs() override;
	void OnEnabled() override;
	void OnDisabled() override;

private:
	void onCreditsChanged();
	void delayedCallbackAllMenuUIInit();
	void checkVisibility_Achievements();
	void checkVisibility_Social();
	void checkVisibility_ADGift();
	void tutorialCheckIfShow();
	void checkForAppRater();
	void CancelDelayedCalls();

	// Bound by the page file.
	Ref<UIAnimatorBase> buttonStart, buttonAchievements;
	Ref<Text> textCoinHint;
	Ref<UI_3DObject> object3DAchievements;
	Ref<RectTransform> rootConfigButton, rootADGiftButton;
	Ref<RectTransform> rootTutorialConfig; // optional: the hint at the configuration button
	Ref<RectTransform> rootSocialTwitter, rootSocialFacebook, rootSocialInstagram, rootSocialYoutube;
	int CreditEarnedToStartGifts = 200, CreditLowLimitToShowGiftAd = 200;

	// Found below those roots.
	Ref<UIAnimatorBase> animConfigButton, animADGiftButton, tutorialLabelConfig;
	Ref<UIAnimatorBase> socialTwitter, socialFacebook, socialInstagram, socialYoutube;

	Ref<LogoAnimator> logoAnimator; // hangs under the flight camera, outside this page
	bool firstInitialEntertoMainMenu = true;
	Handle disposable_DelayedLogoCall, disposable_DelayedMainMenuInitCall;
};
