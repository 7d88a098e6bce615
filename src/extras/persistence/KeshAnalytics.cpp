#include "extras/persistence/KeshAnalytics.h"

#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "persistence/PlayerManager.h"

namespace {
struct Sender {
	std::function<void(const std::string&, const KeshAnalytics::Values&)> send;
};

void SendAnalytics(const std::string& event) {
	const PlayerBase* player = PlayerManager::Default();
	const auto send = PerApp<Sender>().send; // a copy, since it may set the next one
	if (!player || !send) return;
	try {
		send(event, {{"coins", player->Credits()}, {"timePlayed", Tick::AppRunningSeconds()}});
	} catch (const std::exception&) {
		// Analytics must never interrupt the game.
	}
}
} // namespace

namespace KeshAnalytics {
void SetSender(std::function<void(const std::string&, const Values&)> sender) {
	PerApp<Sender>().send = std::move(sender);
}
void OnGameOver() { SendAnalytics("gameOver"); }
void OnEnterUpgradeShop() { SendAnalytics("enterUpgradeShop"); }
} // namespace KeshAnalytics
