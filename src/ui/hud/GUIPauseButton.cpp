#include "ui/hud/GUIPauseButton.h"

#include "audio/AudioManager.h"
#include "engine/objects/Describe.h"
#include "ui/screens/PanelManager.h"

DESCRIBE(GUIPauseButton, (), ())

void GUIPauseButton::OnPointerDown(PointerData&) {
	AudioManager::PlayUIClick();
	PanelManager::ShowView_Stacked(PanelManager::common_Pause);
}
