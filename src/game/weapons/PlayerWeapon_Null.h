#pragma once

#include "game/weapons/PlayerWeapon.h"

// What an empty hand holds, and what an unknown weapon name resolves to. It never fires.
class PlayerWeapon_Null : public PlayerWeapon {
public:
	using PlayerWeapon::PlayerWeapon;

	void onReset() override {}
	void onModeChange(bool) override {}
};
