// Analytics events. Nothing leaves the device unless a sender is set.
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
} // namespace KeshAnalytics
