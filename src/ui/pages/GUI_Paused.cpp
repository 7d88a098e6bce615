#include "ui/pages/GUI_Paused.h"

#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(GUI_Paused, (), (OnClickedContinue, OnClickedEndRun, OnClickedExit))

// The buttons act only while the page is shown: a second press during its fade-out would leave the next page.

void GUI_Paused::OnClickedContinue() {
	if (IsVisible()) PanelManager::GoBack_User();
}

void GUI_Paused::OnClickedEndRun() {
	if (IsVisible()) GUI_GameHUD::instance()->OnClickExitGame();
}

void GUI_Paused::OnClickedExit() {
	if (!IsVisible()) return;
	GameManager::forceEndGame();
	GameManager::ForceResetAllStatsAfterGame(); // as the score page would: a tutorial flag left on unlocks every weapon
	PanelManager::ShowView_Stacked(PanelManager::common_MainMenu);
	GameManager::TryDoLogicChange("mainmenu", false);
}
