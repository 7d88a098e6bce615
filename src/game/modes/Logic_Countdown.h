#pragma once

#include "game/modes/Logic_BehindPage.h"

#include <string_view>

// Flies while the player is told to hold his device, and then starts the level that he has chosen.
class Logic_Countdown : public Logic_BehindPage {
public:
	static void LevelToStart(std::string_view startLevel);                   // before the countdown begins
	static void HackCalibrationFinished(bool specialZenModeDisableControls); // starts it now; art mode steers by itself

protected:
	void onBeforeFirstBit() override;
	CountedRef<BitSetup> onRequestBit_Shared() override;
};
