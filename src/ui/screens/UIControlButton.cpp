#include "ui/screens/UIControlButton.h"

#include "core/runtime/AudioManager.h"
#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"

#include <utility>

DESCRIBE(UIControlButton, (playUIClickSound, repeaterEnabled, onAction), ())
DESCRIBE(UIScriptableButton, (playUIClickSound, sValue, iValue, fValue), ())

void UIControlButton::OnPointerDown(PointerData& pointer) {
	if (pressingID != NOT_PRESSED) return;
	pressingID = pointer.id;
	repeatTimer = 0;
	repeatEvery = REPEAT_START_DELAY;
	doClick();
}

void UIControlButton::OnPointerUp(PointerData& pointer) {
	if (pointer.id == pressingID) cancel();
}

void UIControlButton::OnDisabled() {
	cancel();
	UIControlBase::OnDisabled();
}

void UIControlButton::OnUpdate() {
	if (!repeaterEnabled || pressingID == NOT_PRESSED) return;
	repeatTimer += Tick::fDeltaUnpausedTick();
	if (repeatTimer < repeatEvery) return;
	repeatTimer -= repeatEvery;
	doClick();
	repeatEvery = Clamp(repeatEvery * 0.65f, 0.07f, 10);
}

void UIControlButton::doClick() {
	if (playUIClickSound) AudioManager::PlayUIClick();
	onAction.Fire();
	Blink();
}

void UIScriptableButton::SetCallbackAndValue(std::function<void(const std::string&)> callback, std::string value) {
	onCallback_String = std::move(callback);
	onCallback_Int = nullptr;
	onCallback_Float = nullptr;
	sValue = std::move(value);
}

void UIScriptableButton::OnPointerDown(PointerData& pointer) {
	if (pressingID != NOT_PRESSED) return;
	pressingID = pointer.id;
	if (playUIClickSound) AudioManager::PlayUIClick();
	if (onCallback_Float) onCallback_Float(fValue);
	if (onCallback_String) onCallback_String(sValue);
	if (onCallback_Int) onCallback_Int(iValue);
	Blink();
}

void UIScriptableButton::OnPointerUp(PointerData& pointer) {
	if (pointer.id == pressingID) pressingID = NOT_PRESSED;
}

void UIScriptableButton::OnDisabled() {
	pressingID = NOT_PRESSED;
	UIControlBase::OnDisabled();
}
