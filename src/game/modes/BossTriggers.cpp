#include "game/modes/BossTriggers.h"

#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"

namespace BossTriggers {

static void RestoreSpeed() { TunnelManager::RestoreLastRecordedSpeed(TunnelManager::BossKilled); }

void onEventTriggered_SlowDownPlayer(const CallbackData& data) {
	constexpr float CRAWL_SPEED = 2;
	const float stored = data.logic->TryGetCustomEventID(data.logicEventID, MIN_BRAKING_METERS);
	const float meters = Clamp(stored, MIN_BRAKING_METERS, MAX_BRAKING_METERS);
	// The distance stands in for a time here, so the ship has hardly slowed when it reaches the stop trigger.
	TunnelManager::SetNewSpeedByChangeSpeed2(CRAWL_SPEED, (Player::CurSpeed() - CRAWL_SPEED) / meters);
}

void onEventTriggered_StopOrContinue(const CallbackData& data) {
	if (data.logic->IsEventFinished(data.logicEventID))
		RestoreSpeed();
	else
		onEventTriggered_StopPlayer(data);
}

void onEventTriggered_GameEndSuccess(const CallbackData&) {
	Logic_Base::curLevelState() = Logic_Base::BossMode::BossKilled;
	RestoreSpeed();
}

void onEventTriggered_StopPlayer(const CallbackData&) {
	TunnelManager::SetNewSpeedByPreset2(0, TunnelManager::Immediate);
}

void onBossKilled_RestoreSpeed_IgnoreObjects(const std::string&, LogicEventState state) {
	if (state == LogicEventState::EventFinished) RestoreSpeed();
}

} // namespace BossTriggers
