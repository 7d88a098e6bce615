#pragma once

#include "ui/controls/UIAnimatorBase.h"

// Shows a warning while the device moves, and holds it for a moment afterwards so that it doesn't flicker.
class MovingWarning {
public:
	void Update(UIAnimatorBase& warning, bool isStable, float tick) {
		waitBeforeFadingText = isStable ? waitBeforeFadingText - tick : 0.05f;
		if (!isStable) warning.OnPanelShow(FadeMode::Interaction);
		if (waitBeforeFadingText < 0) warning.OnPanelHide(FadeMode::Interaction);
	}

private:
	float waitBeforeFadingText = 0; // seconds
};
