#include "ui/pages/GUI_BlackOut.h"

#include "core/runtime/Tick.h"
#include "engine/canvas/Graphic.h"
#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "input/KeshTouchModule.h"
#include "mesh/KeshMaterial.h"
#include "persistence/services/ADsManager.h"
#include "ui/screens/PageInstance.h"
#include "ui/screens/PanelManager.h"

#include <utility>

DESCRIBE(GUI_BlackOut, (blockerTform, raycastBlocker, fadeSpeed), ())

namespace {
constexpr float SECONDS_BEFORE_BRIGHTENING = 0.5f;
constexpr Vec2 PARKED{0, 5000};
} // namespace

const Ref<GUI_BlackOut>& GUI_BlackOut::instance() { return PageInstance<GUI_BlackOut>(); }

void GUI_BlackOut::OnWake() {
	GUI_Base::OnWake();
	PanelManager::SetBlackOutTest(&IsBlackout);
	updateMaterialAlpha(0);
}

bool GUI_BlackOut::IsBlackout() {
	const Ref<GUI_BlackOut>& page = instance();
	return Alive(page) && (page->IsVisible() || page->currentFadeValue > 0);
}

void GUI_BlackOut::SetOnBlackCallback(Callback callback, bool autoFadeOutAfterCallback) {
	GUI_BlackOut& page = *instance();
	page.currentFadeValue = 0;
	page.callbackWhenReachedBlack = std::move(callback);
	page.autoShowGameAfterReachingBlack = autoFadeOutAfterCallback;
	page.timerToWaitAnythingToHappen = 0;
}

void GUI_BlackOut::SetOnBlackCallback_Finished(Callback callback) {
	instance()->callbackWhenBackFromBlack = std::move(callback);
}

void GUI_BlackOut::ShowNow() {
	instance()->RestoreVisibility();
	KeshTouchModule::SetFaderInputEnabled(false);
}

void GUI_BlackOut::CloseNow() { instance()->HidePanel(); }

void GUI_BlackOut::RunWhileBlack(Callback callback) {
	SetOnBlackCallback(std::move(callback), true);
	ShowNow();
}

void GUI_BlackOut::RestoreVisibility() {
	GUI_Base::RestoreVisibility();
	timerToWaitAnythingToHappen = 0;
	fadeDirection = fadeSpeed;
	currentFadeValue = 0.0001f;
	updateMaterialAlpha(currentFadeValue);
}

void GUI_BlackOut::HidePanel() {
	GUI_Base::HidePanel();
	timerToWaitAnythingToHappen = SECONDS_BEFORE_BRIGHTENING;
	fadeDirection = -fadeSpeed;
}

void GUI_BlackOut::OnLateUpdate() { OnUpdateTick(Tick::fDeltaUnpausedTick()); }

// The base tick is left out: it would switch the canvas off as soon as the page is hidden, before the fade back.
void GUI_BlackOut::OnUpdateTick(float guiTick) {
	if (ADsManager::IsADsCurrentlyShowing()) return;
	if (std::exchange(nextFrameIsTheCallbackTime, false)) RunBlackCallback();
	if (fadeDirection == 0) return;
	timerToWaitAnythingToHappen -= guiTick;
	if (timerToWaitAnythingToHappen > 0) return;

	currentFadeValue += guiTick / fadeDirection;
	updateMaterialAlpha(currentFadeValue);
	if (fadeDirection < 0) {
		StepBrightening();
	} else if (callbackWhenReachedBlack && currentFadeValue >= 1) {
		currentFadeValue = 1;
		fadeDirection = 0;
		nextFrameIsTheCallbackTime = true;
	}
}

void GUI_BlackOut::RunBlackCallback() {
	const Callback callback = std::exchange(callbackWhenReachedBlack, nullptr);
	if (!callback) return;
	// Closed first, so that a callback that throws can't leave the screen black.
	if (std::exchange(autoShowGameAfterReachingBlack, false)) HidePanel();
	callback();
	GameManager::DoPersistentSaveNOW();
	savedDuringThisFadeout = false;
}

void GUI_BlackOut::StepBrightening() {
	if (!std::exchange(savedDuringThisFadeout, true)) GameManager::DoPersistentSaveNOW();
	if (currentFadeValue > 0) return;
	fadeDirection = 0;
	KeshTouchModule::SetFaderInputEnabled(true);
	if (const Callback callback = std::exchange(callbackWhenBackFromBlack, nullptr)) callback();
}

void GUI_BlackOut::updateMaterialAlpha(float alpha) {
	alpha = Clamp01(alpha);
	raycastBlocker->raycastTarget = alpha > 0;
	blockerTform->SetAnchoredPosition(alpha > 0 ? Vec2{} : PARKED);
	const float exponent = fadeDirection > 0 ? 1.4f : 0.65f;
	raycastBlocker->material->Set(KeshMaterial::Property_Color, Vec4{0, 0, 0, Pow(alpha, exponent)});
}
