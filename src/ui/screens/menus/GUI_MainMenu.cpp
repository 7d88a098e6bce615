#include "ui/screens/menus/GUI_MainMenu.h"

#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"

DESCRIBE(GUI_MainMenu, (), (OnClickArtMode))

void GUI_MainMenu::OnClickArtMode() { GameManager::StartZenmode(); }
