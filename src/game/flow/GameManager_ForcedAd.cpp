// The video that is forced between games: fade to black, play it, then start the game that was asked for.

#include "engine/base/PerApp.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/ADsManager.h"

namespace {
struct ForcedAd {
	bool alreadyTriedDuringThisGameStart = false;
	void (*onAdSuccess)() = nullptr;
};

ForcedAd& State() { return PerApp<ForcedAd>(); }

bool forceAD(void (*)()) { return false; } // WIRE
}

int GameManager::CalcForcedADFrequency() {
	const int wins = Progress().GamesFinishedSuccessCount();
	if (wins <= 10) return 3;
	return wins <= 20 ? 2 : 1;
}

bool GameManager::CheckForForcedAD_ShowIfAvailable(void (*onAdSuccess)()) {
	const PlayerBase& player = *PlayerManager::Default();
	if (player.ForcedADsDisabled() || State().alreadyTriedDuringThisGameStart) return false;
	if (Progress().LastPlayedLevelRefName() == LevelSetups::TutorialLevelName) return false;
	return player.ForcedADCounter() >= CalcForcedADFrequency() && forceAD(onAdSuccess);
}

void GameManager::AllowForcedAD() { State().alreadyTriedDuringThisGameStart = false; }
