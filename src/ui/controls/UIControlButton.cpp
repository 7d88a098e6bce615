#include "ui/controls/UIControlButton.h"

#include "audio/AudioManager.h"
#include "core/runtime/Tick.h"
#include "engine/canvas/Graphic.h"
#include "engine/objects/Describe.h"

DESCRIBE(UIControlButton, (playUIClickSound, repeaterEnabled, onAction), ())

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
	// At the end of a list, the page hides the button that is still held.
	if (const auto* area = Owner().Find<Graphic>(); area && !area->raycastTarget) return cancel();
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
