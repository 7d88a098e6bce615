#pragma once

#include "ui/screens/GUI_Base.h"

#include <functional>

class Graphic;

// Fades the screen to black and blocks input before the game hands over to a video or an outside link. Once the screen
// is black it runs a callback and saves the player's data. It is not a panel: it ticks itself.
class GUI_BlackOut : public GUI_Base, public IKeshUpdate_LateSingle {
	COMPONENT(GUI_BlackOut, GUI_Base)
public:
	using Callback = std::function<void()>;

	static const Ref<GUI_BlackOut>& instance();
	static bool IsBlackout(); // shown, or still fading back

	static void SetOnBlackCallback(Callback callback, bool autoFadeOutAfterCallback);
	static void SetOnBlackCallback_Finished(Callback callback); // runs once the screen is clear again
	static void ShowNow();
	static void CloseNow();
	static void RunWhileBlack(Callback callback); // fades to black, runs it, and fades back

	void RestoreVisibility() override;
	void HidePanel() override;
	void OnUpdateTick(float guiTick) override;
	void OnLateUpdate() override;

protected:
	bool IsBlackOutPage() const override { return true; }
	void OnWake() override;

private:
	void RunBlackCallback();
	void StepBrightening();
	void updateMaterialAlpha(float alpha);

	Ref<RectTransform> blockerTform;
	Ref<Graphic> raycastBlocker; // the black quad
	float fadeSpeed = 0.45f;     // seconds for a whole fade

	float timerToWaitAnythingToHappen = 0; // before the fade starts moving
	float currentFadeValue = 0;            // 0 clear, 1 black; keeps rising while no callback is armed
	float fadeDirection = 0;               // +fadeSpeed while darkening, -fadeSpeed while brightening
	bool autoShowGameAfterReachingBlack = false;
	bool nextFrameIsTheCallbackTime = false; // one frame later, so that the black frame is on screen
	bool savedDuringThisFadeout = false;
	Callback callbackWhenReachedBlack, callbackWhenBackFromBlack;
};
