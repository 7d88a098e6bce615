#pragma once

#include "core/runtime/EngBehavior.h"

// On a page's pause, back or close button: Escape, or its counterpart on a pad, presses the button if a finger could.
class EscapeKey : public EngBehavior {
	COMPONENT(EscapeKey, EngBehavior)

public:
	bool pressesWhenAway = false; // for the pause button: also pressed when the player has left the controls

private:
	void OnFrame() override;
	bool TryPress(); // false when the button is hidden or covered

	double nextAwayPress_ = 0; // by Clock::Now
};
