#include "ui/pages/GUI_Paused.h"

#include "engine/objects/Describe.h"
#include "game/flow/GameManager.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/pages/GUI_Score.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(GUI_Paused, (), (OnClickedContinue, OnClickedEndRun, OnClickedExit))

void GUI_Paused::OnClickedContinue() {
	PanelManager::GoBack_User();
	if (!IsVisible()) ForceHide(); // the ship already flies on, and a fading page would hide what lies ahead
}

void GUI_Paused::OnClickedEndRun() { GUI_GameHUD::instance()->OnClickExitGame(); }

void GUI_Paused::OnClickedExit() {
	// END RUN takes effect at the end of its frame. Only the score page clears the result that it has booked.
	if (GUI_Score::lastGameResult() != GUI_Score::LevelResult::None) return;
	GameManager::forceEndGame();
	GameManager::ForceResetAllStatsAfterGame(); // as the score page would: a tutorial flag left on unlocks every weapon
	PanelManager::ShowView_Stacked(PanelManager::common_MainMenu);
	GameManager::TryDoLogicChange("mainmenu", false);
}
