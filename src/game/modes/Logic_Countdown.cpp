#include "game/modes/Logic_Countdown.h"

#include "engine/base/PerApp.h"
#include "game/flow/GameManager.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "ui/screens/PanelManager.h"

static const Logic::ClassEntry entry("Logic_Countdown", Logic_Base::Start<Logic_Countdown>);

namespace {
struct CountdownState {
	std::string levelToLoad;
};
} // namespace

void Logic_Countdown::LevelToStart(std::string_view startLevel) { PerApp<CountdownState>().levelToLoad = startLevel; }

void Logic_Countdown::HackCalibrationFinished(bool specialZenModeDisableControls) {
	GameManager::TryDoLogicChange(PerApp<CountdownState>().levelToLoad, true);
	Player::OnCountdownEvent(Player::OrientationStatus::Entered_Game);
	if (specialZenModeDisableControls)
		Player::Disable();
	else
		Player::Activate();
}

void Logic_Countdown::onBeforeFirstBit() {
	TunnelManager::SetNewSpeedByPreset2(20, TunnelManager::Calibration);
	TunnelManager::FinishSpeedChangeBeforeGame();
	Player::OnCountdownEvent(Player::OrientationStatus::ShowLazyMovements);
	PanelManager::ShowView_Stacked("countdown");
	Player::Disable();
}

CountedRef<BitSetup> Logic_Countdown::onRequestBit_Shared() {
	visualComposite_Recycle.StepAndTriggerVisualEvents(visualSetups); // a second step: the rims change twice as often
	return Logic_BehindPage::onRequestBit_Shared();
}
