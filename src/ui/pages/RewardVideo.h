#pragma once

#include "persistence/services/ADsManager.h"

// Fades to black, plays a rewarded video, reports how it ended and fades back. Does nothing while the screen is
// already blacked out, so a second press can't start a second video.
void PlayRewardVideo(ADsManager::RewardFinished onFinished);
