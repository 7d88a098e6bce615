#pragma once

#include "ui/screens/GUI_Base.h"

class AnimCredits;

// The page that carries the credits roll.
class GUI_Credits : public GUI_Base {
	COMPONENT(GUI_Credits, GUI_Base)
public:
	void OnClickedCancel();
	void OnClickContact();

	void RestoreVisibility() override;
	void HidePanel() override;

private:
	Ref<AnimCredits> roll;
};
