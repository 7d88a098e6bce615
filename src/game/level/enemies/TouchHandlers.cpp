#include "game/level/enemies/TouchHandlers.h"

#include "audio/AudioManager.h"
#include "game/flow/GameManager.h"
#include "game/level/enemies/EnemySetup.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/pages/GUI_LevelCountdown.h"

namespace TouchHandlers {
namespace {

// Uses the previous frame's screen position: by now the object may be behind the camera.
void Flash(const LevelObjectBase& object, GameManager::EffectType effect) {
	const Vec3 onScreen = object.GetPreviousFrameData().viewportTargetPos;
	GameManager::CreateScreenEffect(effect, {onScreen.x, onScreen.y});
}

struct Bonus {
	int score = 0, credits = 0;
};

// What all pick-ups share. Booking the bonus also counts the item as collected.
void Collect(LevelObjectBase& item, Bonus bonus = {}) {
	AudioManager::PlaySound(AudioTypes::getPoint);
	GameManager::GiveScore_AsExtraBonus(bonus.score, bonus.credits, &item);
	Flash(item, GameManager::EffectType::Health);
}

void CollectPowerUp(LevelObjectBase& item, Bonus bonus = {}) {
	Collect(item, bonus);
	AudioManager::PlaySound(AudioTypes::shieldPowerUp);
}

void ScaleSpeed(float factor) {
	TunnelManager::SetNewGameSpeed(Player::TargetSpeed() * factor, TunnelManager::SlowDown);
}

} // namespace

void onCollided_basic(LevelObjectBase& object) {
	GameManager::PlayerDamage(DamageType::NoneJustDamage, 1);
	Flash(object, GameManager::EffectType::Damage);
}

void onCollided_credit(LevelObjectBase& item) { Collect(item, {.credits = 100}); }

void onCollided_shield(LevelObjectBase& item) {
	CollectPowerUp(item, {.score = 200});
	GameManager::GiveShield(1);
}

void onCollided_shieldmaxup(LevelObjectBase& item) {
	GUI_GameHUD::AddLog("Max Shield +1");
	CollectPowerUp(item);
	GUI_LevelCountdown::SetHasShieldPowerBonusCount(GUI_LevelCountdown::HasShieldPowerBonusCount() + 1);
	if (const Ref<GUI_GameHUD>& hud = GUI_GameHUD::instance(); Alive(hud)) hud->HackShieldCapacityChanged();
}

void onCollided_recharge(LevelObjectBase& item) {
	CollectPowerUp(item);
	Player::RefillWeaponsFromInGameCollectible();
}

void onCollided_slowdown(LevelObjectBase& item) {
	GUI_GameHUD::AddLog("Slow Down");
	Collect(item);
	ScaleSpeed(1 - EnemySetup::SlowdownPercentage);
}

void onCollided_speedup(LevelObjectBase& item) {
	GUI_GameHUD::AddLog("Speed Up");
	Collect(item, {.score = 500});
	ScaleSpeed(1 + EnemySetup::SpeedUpPercentage);
}

} // namespace TouchHandlers
