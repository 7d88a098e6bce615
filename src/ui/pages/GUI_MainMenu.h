#pragma once

#include "ui/screens/GUI_Base.h"

class GUI_MainMenu : public GUI_Base {
	COMPONENT(GUI_MainMenu, GUI_Base)
public:
	void RestoreVisibility() override;
	void OnClickArtMode();
};
