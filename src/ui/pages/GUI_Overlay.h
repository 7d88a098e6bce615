#pragma once

#include "ui/screens/GUI_Base.h"

#include <string_view>

class Text;
class UIAnimatorBase;

// The popup over the menus: daily bonus, rating question, follower gift and wrist rest. It has a title, a text, up to
// three buttons, and a video button that doubles a reward. It is not a panel: it ticks itself.
class GUI_Overlay : public GUI_Base, public IKeshUpdate_LateSingle {
	COMPONENT(GUI_Overlay, GUI_Base)
public:
	static const Ref<GUI_Overlay>& instance();
	static bool IsAnyPopupOpen();

	void ShowDailyBonus(bool wasConsecutiveDay);
	void ShowSocialFollowerPopup();
	void ShowWristRestPopup();
	static bool IsAboutTime(); // the rating question wasn't asked in the last 24 hours
	static void TryShowAppRater();

	static int dailyBonusCredits();
	int CalcFinalDailyBonus() const { return WithVideoBonus(dailyBonusCredits()); }
	int CalcFinalSocialBonus() const { return WithVideoBonus(socialCollectBonus); }

	void OnClickCancel() { Answer(onLocalCallbackCancel); }
	void OnClickMaybe() { Answer(onLocalCallbackMaybe); }
	void OnClickOK() { Answer(onLocalCallbackOK); }
	void OnUserClickADFromGUI();

	void OnLateUpdate() override;

protected:
	void OnWake() override;
	void OnStart() override;

private:
	using Action = void (GUI_Overlay::*)();
	struct Choice {
		std::string_view caption = {}; // empty: the button is hidden
		Action action = nullptr;
	};
	struct Popup {
		std::string_view title;
		Choice cancel = {}, maybe = {}, ok = {};
	};

	static constexpr int nextAppRaterTimeHours = 24;
	static constexpr int socialCollectBonus = 200; // credits

	void ShowPopup(const Popup& popup);
	void OfferVideo(Action writeText); // writes the text now, and again when the video has doubled the reward
	void Answer(Action action);
	void hidePopupsAndClear();
	void UpdateVideoButton();
	void OnDoublingVideoFinished(bool watched);
	int WithVideoBonus(int credits) const { return commonADWatched4Reward ? 2 * credits : credits; }

	void WriteDailyBonusText();
	void WriteSocialGiftText();
	void AcceptDailyBonus();
	void AcceptSocialGift();
	void DeclineRating();
	void PostponeRating();
	void AcceptRating();
	void WatchWristRestVideo();

	// Bound by the page file.
	Ref<RectTransform> moverFrame, elementTitle, elementText, listOfDailies;
	Ref<RectTransform> buttonCancel, buttonMaybe, buttonOK, rootWatchAd;

	// Found below those roots.
	Ref<Text> labelTitle, labelText, labelCancel, labelMaybe, labelOk;
	Ref<UIAnimatorBase> fadeCancel, fadeMaybe, fadeOK, buttonWatchAd;

	// The open popup.
	Action onLocalCallbackCancel = nullptr;
	Action onLocalCallbackMaybe = nullptr;
	Action onLocalCallbackOK = nullptr;
	Action callbackWhenADFinishes = nullptr;
	bool tryShowAdIfAvailable = false, commonADWatched4Reward = false;
	bool thisConcecutiveDaily = false;
};
