#include "extras/ui/UIScriptableButton.h"

#include "audio/AudioManager.h"
#include "engine/objects/Describe.h"

#include <utility>

DESCRIBE(UIScriptableButton, (playUIClickSound, sValue, iValue, fValue), ())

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
