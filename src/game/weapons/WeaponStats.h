#pragma once

#include "game/weapons/DamageType.h"
#include "palette/ColorSet.h"

#include <array>
#include <string>

// One row of the weapon table: the texts, crosshairs and numbers of a weapon, before its level is applied.
struct WeaponStats {
	enum class WeaponType { NotSet, Primary, Support, Effect, Secondary = Support };
	enum class TargetingMode { Direct, Nose, Automatic }; // the crosshair to aim along; Automatic aims like Nose
	// How a beam spends its damage budget on the objects along its ray.
	enum class DamageDealMode {
		ReducePowerFromDamageDealt,
		DealFullPowerToAll,
		DamageFirstHit,
		AlwaysDestroyFirstHit,
		AlwaysDestroyAllHits
	};
	// Balancing targets for one level. For reference only: the game computes its stats from the fields below.
	struct WeaponPerfSettings {
		int level = 0, cost = 0, damage = 0, storageSize = 0;
		float rechargeSeconds = 0, projectileSpeed = 0;
	};

	std::string weaponRefName; // the key in the table and in the player's record
	std::string titleName, description;
	std::string tutorialText; // the HUD's hint on the fire area
	WeaponType weaponType = WeaponType::NotSet;

	TargetingMode targetingType = TargetingMode::Direct;
	std::string crosshairInactive, crosshairActive; // HUD items with the fire button up and held
	ColorSet colorInactive = ColorSet::Aqua, colorActive = ColorSet::Aqua;
	float weaponFocusDistance = 70;      // reach of the aiming ray
	float gfxEffectFarFocusDistance = 0; // depth to aim at when nothing is hit; 0 is the far plane

	// Each of these three shrinks by the given fraction per level.
	float baseRechargeTimeAt0 = 2, rechargeSpeedPercentagePerLevel = 0.01f;
	float weaponShootActiveAt0 = 1, weaponActiveTimeReductionPercentagePerLevel = 0.01f;
	float projectileSpeedAt0 = 15, projectileSpeedUpPercentagePerLevel = 0.01f;

	int baseDamage = 1;
	float damagePlusPerLevel = 1;
	float levelDamageMult = 2.3f; // for reference only
	DamageType damageType = DamageType::Laser;
	float damageRadius = 0; // of a beam's explosion
	DamageDealMode damageDealMode = DamageDealMode::ReducePowerFromDamageDealt;

	int storageBaseSize = 0, storageGrowSpeedPerLevel = 0; // the magazine
	int initialBuyCost = 100, baseUpgradeCost = 500, upgradeCostPerLevel = 2;
	std::array<WeaponPerfSettings, 2> perfSettings{};
};
