// Weak: whoever builds the real one replaces it by that alone.

#include "game/flow/GameManager.h"
#include "game/modes/Logic.h"

#define STAND_IN [[gnu::weak]]

STAND_IN bool GameManager::TryDoLogicChange(std::string_view logicName, bool) {
	if (!Logic::CanChangeLogic(logicName)) return false;
	Logic::SwitchLogic(logicName);
	return true;
}
STAND_IN void GameManager::FirstGameLogicBitHasBeenCreated_TheGameStartsNow() {}
STAND_IN void GameManager::TunnelMetersResetForNewGame(double, bool) {}
STAND_IN void GameManager::UpdateTunnelAdvancedMeters(double) {}
