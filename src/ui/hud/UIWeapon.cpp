#include "ui/hud/UIWeapon.h"

#include "engine/objects/Describe.h"
#include "game/player/Player.h"

DESCRIBE(UIWeapon, (weaponType), ())

void UIWeapon::OnPointerDown(PointerData& pointer) {
	if (!Player::IsPlayerAliveAndActive()) {
		pressingID = NO_FINGER;
	} else if (pressingID == NO_FINGER) {
		pressingID = pointer.id;
		Player::OnClickWeaponHand(true, int(weaponType));
	}
}

void UIWeapon::OnPointerUp(PointerData& pointer) {
	if (pointer.id == pressingID) Release();
}

void UIWeapon::Release() {
	pressingID = NO_FINGER;
	Player::OnClickWeaponHand(false, int(weaponType));
}
