#pragma once

#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "persistence/Player_Pellucor.h"
#include "support/GameShootingRange.h"
#include "visuals/lasers/VolumeLaser.h"

#include <gtest/gtest.h>

class WeaponFixture : public testing::Test {
protected:
	using enum ShootingRange::Hand;
	static constexpr float FRAME = 1 / 60.0f;

	template<class Kind> static Kind& Weapon(std::string_view name) {
		return dynamic_cast<Kind&>(PlayerWeaponSetups::GetSetup(name));
	}
	static int ShotCount(std::string_view name) { return GameManager::Progress().GetWeaponShootCount(name); }
	static void Recharge() { Player::RefillWeaponsFromInGameCollectible(); }

	GameWorld world;
	ShootingRange range{world};
};
