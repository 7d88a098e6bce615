#pragma once

#include "game/weapons/PlayerWeapon.h"

// Drops a "bomb" level object that flies ahead of the player, one per frame while the button is held. The weapon table
// has no row for it.
class PlayerWeapon_Bomb : public PlayerWeapon {
public:
	using PlayerWeapon::PlayerWeapon;

	void onReset() override;
	void onRecharge() override { BulletCount = CalcBulletMaxCount(); }
	void onTick(float gameTick) override;

private:
	static void createBomb();

	int BulletCount = 0;
};
