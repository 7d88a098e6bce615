#pragma once

#include "core/containers/Recyclable.h"
#include "core/helpers/TimeValue.h"

#include <string_view>

struct StateParameters;

// What an AI knows about its own strength. The level sets the speed of its shots.
struct EnemyStats {
	static const EnemyStats Empty;

	int curLevel = 0;
	float health = 1;
	float shield = 0;
};
inline constexpr EnemyStats EnemyStats::Empty{};

// The values that a weapon takes from its preset. Only the two timers affect the game.
struct EnemyWeaponValues {
	enum class WeaponType { InactiveTarget, SmallLaser, LaserBeam, Missile };

	bool isActive = false;
	WeaponType weaponType = WeaponType::SmallLaser;
	TimeValue weaponTimer = TimeValue::HalfSecond;  // the charge before a shot
	TimeValue cooldownTimer = TimeValue::OneSecond; // the pause after it
	int weaponDamage = 1;
	int energyLeft = 100;
	int energyDrainage = 1;
	int multiShotMaxCount = 0;
	int multiShotCounter = 0;
	float multiShotAtTime = 0.5f;
	float multiShotTimer = 0;
};

// An enemy's gun. It cools down, charges in plain sight as a warning, and fires one laser shot at the player.
class EnemyWeaponSetup : public Pooled<EnemyWeaponSetup>, public EnemyWeaponValues {
public:
	static constexpr std::string_view W_BULLETS = "bullet"; // has no preset
	static constexpr std::string_view W_LASER = "laser";
	static constexpr std::string_view W_MISSILE = "missile";

	// A pooled weapon whose timers shorten with the difficulty. Throws for a name without a preset.
	static EnemyWeaponSetup& GetWeapon(std::string_view refName, int difficulty);

	// Runs while the AI is in state WeaponPowerUp, and returns it to Idle after the shot.
	void UpdateTick(const StateParameters& values);

	void recycle();

private:
	void Fire(const StateParameters& values);
};
