// The two weapon hands. An empty hand holds the null weapon, which ignores every call.

#include "engine/base/PerApp.h"
#include "engine/objects/Guard.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "ui/hud/GUI_GameHUD.h"

namespace {
PlayerWeapon* NullWeapon() { return &PlayerWeaponSetups::GetSetup(PlayerWeapon::Name_NULL); }

struct Hands {
	std::array<PlayerWeapon*, 2> weaponRefs{NullWeapon(), NullWeapon()};
};

std::array<PlayerWeapon*, 2>& Held() { return PerApp<Hands>().weaponRefs; }

PlayerWeapon* IfUnlocked(std::string_view name) {
	PlayerWeapon& weapon = PlayerWeaponSetups::GetSetup(name);
	return weapon.IsUnlocked() ? &weapon : NullWeapon();
}
} // namespace

void Player::SetupWeapons(std::string_view left, std::string_view right) {
	Held() = {IfUnlocked(left), right == left ? NullWeapon() : IfUnlocked(right)};
	for (PlayerWeapon* weapon : Held()) weapon->onReset();
}

PlayerWeapon& Player::GetWeaponByHandIndex(int index) { return *Held().at(index); }

bool Player::HasWeapons() { return !Held()[0]->IsNULLWeapon() || !Held()[1]->IsNULLWeapon(); }

bool Player::OnClickWeaponHand(bool pressDown, int hand) {
	PlayerWeapon& weapon = GetWeaponByHandIndex(hand);
	if (weapon.IsNULLWeapon() || (pressDown && !IsPlayerAliveAndActive())) return false;
	weapon.onModeChange(pressDown);
	if (Alive(GUI_GameHUD::instance())) GUI_GameHUD::instance()->tutorialStuffUpdate();
	return true;
}

void Player::DoWeaponsTick(float gameTick) {
	if (!IsPlayerAliveAndActive()) return;
	for (PlayerWeapon* weapon : Held()) Guarded(weapon->titleName, [&] { weapon->onTick(gameTick); });
}

void Player::RechargeOnGameStartUsingAllCurrentBonuses() {
	for (PlayerWeapon* weapon : Held()) weapon->onInitialModeForGame();
}

void Player::RefillWeaponsFromInGameCollectible() {
	for (PlayerWeapon* weapon : Held()) weapon->onRecharge();
	GUI_GameHUD::AddLog("PowerUp");
}

void Player::ForceKillAllWeaponEffects() {
	for (PlayerWeapon* weapon : Held()) weapon->onReset();
}
