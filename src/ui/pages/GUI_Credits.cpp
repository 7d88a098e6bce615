#include "ui/pages/GUI_Credits.h"

#include "engine/objects/Describe.h"
#include "persistence/services/Open.h"
#include "ui/pages/AnimCredits.h"
#include "ui/pages/GUI_MainMenu.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(GUI_Credits, (roll), (OnClickedCancel, OnClickContact))

void GUI_Credits::RestoreVisibility() {
	GUI_Base::RestoreVisibility();
	roll->Init();
}

void GUI_Credits::HidePanel() {
	GUI_Base::HidePanel();
	roll->ShowHide(false);
}

void GUI_Credits::OnClickedCancel() { PanelManager::GoBack_User(); }
void GUI_Credits::OnClickContact() { GUI_MainMenu::OpenExternalURL(&Open::callbackSendEmail); }
