#pragma once

#include "engine/canvas/PointerEvents.h"
#include "ui/controls/UIControlBase.h"

#include <functional>
#include <string>

// A button whose callback and value are set by code, for rows that are built at run time.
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
