// What the pages that hand out rewards share.
#pragma once

#include "persistence/services/ADsManager.h"

// Adds the credits, with the sound of a coin.
void PayGift(int credits);

// Fades to black, plays a rewarded video, reports how it ended and fades back. Does nothing while the screen is
// already blacked out, so a second press can't start a second video.
void PlayRewardVideo(ADsManager::RewardFinished onFinished);
