#pragma once

#include "core/runtime/Phases.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/objects/BoundCall.h"
#include "ui/controls/UIControlBase.h"

// A button that fires on press, not on release. With `repeaterEnabled` it repeats at a rising rate while held.
class UIControlButton : public UIControlBase,
						public IKeshUpdate_UpdateSingle,
						public PointerDownHandler,
						public PointerUpHandler,
						public CancelHandler,
						public InitializePotentialDragHandler {
	COMPONENT(UIControlButton, UIControlBase)
public:
	void OnPointerDown(PointerData& pointer) override;
	void OnPointerUp(PointerData& pointer) override;
	void OnCancel(PointerData&) override { cancel(); }
	void OnInitializePotentialDrag(PointerData& pointer) override { pointer.useDragThreshold = false; }
	void OnUpdate() override;
	void cancel() { pressingID = NOT_PRESSED; }

	BoundCalls onAction; // bound by `!handler` in the page file

protected:
	void OnDisabled() override;

private:
	void doClick();

	static constexpr float REPEAT_START_DELAY = 0.6f;
	bool playUIClickSound = true;
	bool repeaterEnabled = false;
	int pressingID = NOT_PRESSED; // the id of the pointer that holds it
	float repeatTimer = 0, repeatEvery = REPEAT_START_DELAY;
};
