// Patterns that place pick-ups.
#pragma once

#include "game/modes/patterns/Pattern.h"

#include <string_view>

namespace Patterns {

// Maps a random number to a pick-up by the weights of the group. An unknown group counts as Any.
std::string_view getRandomItem(int randomIndex, Creator::BonusGroup group);

// With the series' Probability: a random pick-up of its ItemGroup.
void onItem_Bonus(EventType even, const Creator& me);
// A speed-up, and a slow-down mirrored about the tunnel's center, so that the player has to choose.
void onItem_SpeedDoubleChoice(EventType even, const Creator& me);

// One given pick-up at a random position.
void onItem_Any(std::string_view refName, const Creator& me);
void onItem_Credit(EventType even, const Creator& me);
void onItem_Shield(EventType even, const Creator& me);
void onItem_Recharge(EventType even, const Creator& me);
void onItem_ShiedMaxUp(EventType even, const Creator& me);
void onItem_Slowdown(EventType even, const Creator& me);
void onItem_Speedup(EventType even, const Creator& me);

} // namespace Patterns
