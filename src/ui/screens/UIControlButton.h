#pragma once

#include "core/runtime/Phases.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/objects/BoundCall.h"
#include "ui/screens/UIControlBase.h"

#include <functional>
#include <string>

// A button that acts as soon as it is touched, and again and again, faster and faster, while it is held.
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

	BoundCalls onAction; // what it does

protected:
	void OnDisabled() override;

private:
	void doClick();

	static constexpr float REPEAT_START_DELAY = 0.6f;
	bool playUIClickSound = true;
	bool repeaterEnabled = false;
	int pressingID = NOT_PRESSED; // the finger that holds it
	float repeatTimer = 0, repeatEvery = REPEAT_START_DELAY;
};

// A button whose action and value are set by code, for rows that are built in play.
class UIScriptableButton : public UIControlBase,
						   public PointerDownHandler,
						   public PointerUpHandler,
						   public CancelHandler,
						   public InitializePotentialDragHandler {
	COMPONENT(UIScriptableButton, UIControlBase)
public:
	void SetCallbackAndValue(std::function<void(const std::string&)> callback, std::string value);

	void OnPointerDown(PointerData& pointer) override;
	void OnPointerUp(PointerData& pointer) override;
	void OnCancel(PointerData&) override { pressingID = NOT_PRESSED; }
	void OnInitializePotentialDrag(PointerData& pointer) override { pointer.useDragThreshold = false; }

	std::string sValue;
	int iValue = 0;
	float fValue = 0;
	std::function<void(const std::string&)> onCallback_String;
	std::function<void(int)> onCallback_Int;
	std::function<void(float)> onCallback_Float;

protected:
	void OnDisabled() override;

private:
	bool playUIClickSound = true;
	int pressingID = NOT_PRESSED;
};
