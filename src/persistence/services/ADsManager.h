// Videos that the player may watch for a reward. While one shows, the game stands still and takes no touches.
#pragma once

#include <functional>

namespace ADsManager {
using RewardFinished = std::function<void(bool isWatchedToTheEnd)>;

void TryInitADs();
bool IsVideoReady();
bool IsADsCurrentlyShowing();

// Tells how it ended; false at once when no video starts. Returns whether one did.
bool ShowRewardVideo(RewardFinished onReward);
}
