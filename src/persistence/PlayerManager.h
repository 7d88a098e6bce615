// The saved players. In practice there is one, "default".
#pragma once

#include "persistence/PlayerBase.h"

#include <string>
#include <string_view>
#include <vector>

namespace PlayerManager {
// Loads the players, once the game's settings are there. Default and CreatePlayer call it.
void Init();

PlayerBase* Default(); // "default", else the first; none before the game's settings are there
PlayerBase* GetPlayerByName(std::string_view name);
bool CreatePlayer(std::string_view userName); // false when the name exists, or can't name a file
void RecentPlayer(const PlayerBase& player);  // puts him first
std::vector<std::string> GetUsernames();
std::string SaveFilename4Username(std::string_view userName);

void TrySaveNow(); // all changed players

Listeners<PlayerBase&>& callPlayerRefresh();     // after a player was loaded or made
Listeners<PlayerBase&>& listenersOnBeforeSave(); // just before it is decided whether he needs saving

// Reports to the games service what it hasn't confirmed, a little every few seconds until nothing waits.
void StartPendingSending4Player(PlayerBase& player);
}
