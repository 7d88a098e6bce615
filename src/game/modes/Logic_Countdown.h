#pragma once

#include "game/modes/Logic_BehindPage.h"

#include <string_view>

// Runs during the calibration countdown, then starts the chosen level.
class Logic_Countdown : public Logic_BehindPage {
public:
	static void LevelToStart(std::string_view startLevel);                   // call before the countdown begins
	static void HackCalibrationFinished(bool specialZenModeDisableControls); // starts the level; true for art mode

protected:
	void onBeforeFirstBit() override;
	CountedRef<BitSetup> onRequestBit_Shared() override;
};
