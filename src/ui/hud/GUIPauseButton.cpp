#include "ui/hud/GUIPauseButton.h"

#include "audio/AudioManager.h"
#include "engine/objects/Describe.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(GUIPauseButton, (), ())

void GUIPauseButton::OnPointerDown(PointerData&) {
	// A press in the frame after the run's end must not open the pause page over the score page.
	if (!PanelManager::IsShowingPanel(PanelManager::common_GameHUD)) return;
	AudioManager::PlayUIClick();
	PanelManager::ShowView_Stacked(PanelManager::common_Pause);
}
