#include "ui/pages/GUI_MainMenu.h"

#include "audio/AudioManager.h"
#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"

DESCRIBE(GUI_MainMenu, (), (OnClickArtMode))

void GUI_MainMenu::RestoreVisibility() {
	GUI_Base::RestoreVisibility();
	AudioManager::Pel_ChangeMusic_Mainmenu();
}

void GUI_MainMenu::OnClickArtMode() { GameManager::StartZenmode(); }
