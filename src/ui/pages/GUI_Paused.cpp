#include "ui/pages/GUI_Paused.h"

#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(GUI_Paused, (), (OnClickedContinue, OnClickedEndRun, OnClickedExit))

void GUI_Paused::OnClickedContinue() { PanelManager::GoBack_User(); }

void GUI_Paused::OnClickedEndRun() { GUI_GameHUD::instance()->OnClickExitGame(); }

void GUI_Paused::OnClickedExit() {
	GameManager::forceEndGame();
	GameManager::ForceResetAllStatsAfterGame(); // as the score page would: a tutorial flag left on unlocks every weapon
	PanelManager::ShowView_Stacked(PanelManager::common_MainMenu);
	GameManager::TryDoLogicChange("mainmenu", false);
}
