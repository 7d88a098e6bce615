#pragma once

#include "engine/canvas/PointerEvents.h"

// Opens the pause page when the graphic beside it is pressed.
class GUIPauseButton : public Component, public PointerDownHandler {
	COMPONENT(GUIPauseButton, Component)
public:
	void OnPointerDown(PointerData&) override;
};
