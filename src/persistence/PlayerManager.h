// The saved players. In practice there is one, "default".
#pragma once

#include "persistence/PlayerBase.h"

#include <string>
#include <string_view>
#include <vector>

namespace PlayerManager {
// Loads the players, provided that the game is initialized. Default and CreatePlayer call it.
void Init();

PlayerBase* Default(); // "default", else the first; null before the game is initialized
PlayerBase* GetPlayerByName(std::string_view name);
// False if the name is taken or unsafe as a file name, or if there are 64 players.
bool CreatePlayer(std::string_view userName);
void RecentPlayer(const PlayerBase& player); // moves the player to the front
std::vector<std::string> GetUsernames();
std::string SaveFilename4Username(std::string_view userName);

void TrySaveNow(); // saves all dirty players, and before them the games service's reports

Listeners<PlayerBase&>& callPlayerRefresh();     // after a player was loaded or created
Listeners<PlayerBase&>& listenersOnBeforeSave(); // just before the dirty flag is checked

// Resends the player's unconfirmed reports to the games service, every few seconds until the queue is empty.
void StartPendingSending4Player(PlayerBase& player);
} // namespace PlayerManager
