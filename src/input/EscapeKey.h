#pragma once

#include "core/runtime/EngBehavior.h"

// On a page's pause, back or close button: Escape, or B on a pad, presses the button if a finger could.
class EscapeKey : public EngBehavior {
	COMPONENT(EscapeKey, EngBehavior)

public:
	bool pressesOnStart = false;  // for the buttons that pause and continue a run: also pressed by Start on a pad
	bool pressesWhenAway = false; // for the pause button: also pressed when the player has left the controls

private:
	void OnFrame() override;
	bool TryPress(); // false when the button is hidden or covered

	double nextAwayPress_ = 0; // by Clock::Now
};
