#pragma once

#include "ui/screens/GUI_Base.h"

// The overlay that pauses a run.
class GUI_Paused : public GUI_Base {
	COMPONENT(GUI_Paused, GUI_Base)
public:
	void OnClickedContinue();
	void OnClickedEndRun(); // to the score page, with what the run has earned
	void OnClickedExit();   // to the main menu, without booking anything
};
