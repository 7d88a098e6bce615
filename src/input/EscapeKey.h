#pragma once

#include "core/runtime/EngBehavior.h"

// On a page's pause, back or close button: the Escape key presses it, if a finger could.
class EscapeKey : public EngBehavior {
	COMPONENT(EscapeKey, EngBehavior)

private:
	void OnFrame() override;
};
