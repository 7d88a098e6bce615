// What the invisible triggers around a boss do when the player flies through them.
#pragma once

#include "game/level/objects/LevelObjectBase.h"
#include "game/modes/LogicEvent.h"

namespace BossTriggers {

using CallbackData = LevelObjectBase::CallbackData;

// Starts braking. The rate depends on the distance to the stop trigger, which is stored under the event id.
void onEventTriggered_SlowDownPlayer(const CallbackData& data);
// Stops the player dead, unless the boss event is already finished.
void onEventTriggered_StopOrContinue(const CallbackData& data);
// Behind the boss: the mode ends the game at its next bit.
void onEventTriggered_GameEndSuccess(const CallbackData& data);
void onEventTriggered_StopPlayer(const CallbackData& data);

// The callback of the boss event: releases the player. It may run more than once.
void onBossKilled_RestoreSpeed_IgnoreObjects(const std::string& eventID, LogicEventState state);

// The distance between the slow-down trigger and the stop trigger is clamped to this range.
constexpr float MIN_BRAKING_METERS = 20, MAX_BRAKING_METERS = 50;

} // namespace BossTriggers
