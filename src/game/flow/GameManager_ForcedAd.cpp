// The video that is forced between games: fade to black, play it, then start the requested game.

#include "engine/base/PerApp.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/ADsManager.h"
#include "ui/pages/GUI_BlackOut.h"

namespace {
struct ForcedAd {
	bool alreadyTriedDuringThisGameStart = false;
	void (*onAdSuccess)() = nullptr;
};

ForcedAd& State() { return PerApp<ForcedAd>(); }

// The game starts either way, but only a video watched to the end resets the count.
void onAdsFinished_ForceAD(bool isWatched) {
	if (isWatched) PlayerManager::Default()->SetForcedADCounter(0);
	GUI_BlackOut::CloseNow();
	if (const auto startGame = std::exchange(State().onAdSuccess, nullptr)) startGame();
}

void onReachedBlack_ForceAD() { ADsManager::ShowRewardVideo(onAdsFinished_ForceAD); }

bool forceAD(void (*onAdSuccess)()) {
	if (GUI_BlackOut::IsBlackout()) return false;
	State().alreadyTriedDuringThisGameStart = true;
	if (!ADsManager::IsVideoReady()) return false;
	State().onAdSuccess = onAdSuccess;
	GUI_BlackOut::RunWhileBlack(onReachedBlack_ForceAD);
	return true;
}
} // namespace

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
