// Rewarded videos. While one is showing, the game's clock stops and touches are ignored.
#pragma once

#include <functional>

namespace ADsManager {
using RewardFinished = std::function<void(bool isWatchedToTheEnd)>;

void TryInitADs();
bool IsVideoReady();
bool IsADsCurrentlyShowing();
void SetBlockScreenFromOtherAds(bool isBlocked); // set while a video shows: stops the clock and touch input

// Returns whether a video started. If not, `onReward` is called with false immediately.
bool ShowRewardVideo(RewardFinished onReward);
} // namespace ADsManager

namespace ADsEng {
// Starts a video without a listener and without marking the player's record. Returns whether one started.
bool ShowRewardAdVideo();
} // namespace ADsEng
