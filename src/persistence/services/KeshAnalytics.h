// What the makers would like to know of how the game is played. Nothing leaves the device until a sender is set.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

namespace KeshAnalytics {
using Values = std::vector<std::pair<std::string, int>>;
void SetSender(std::function<void(const std::string& event, const Values&)> sender);

void OnGameOver();
void OnEnterUpgradeShop();
}
