// Videos that the player may watch for a reward. While one shows, the game stands still and takes no touches.
#pragma once

#include <functional>

namespace ADsManager {
using RewardFinished = std::function<void(bool isWatchedToTheEnd)>;

void TryInitADs();
bool IsVideoReady();
bool IsADsCurrentlyShowing();
void SetBlockScreenFromOtherAds(bool isBlocked); // set while a video shows: stops the clock and touch input

// Tells how it ended; false at once when no video starts. Returns whether one did.
bool ShowRewardVideo(RewardFinished onReward);
}

namespace ADsEng {
// Starts a video without a listener and without marking the player's record. Returns whether one started.
bool ShowRewardAdVideo();
}
