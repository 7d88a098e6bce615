#pragma once

#include "engine/base/Math.h"
#include "game/level/objects/CollisionMode.h"
#include "game/level/objects/DamageMode.h"
#include "game/weapons/DamageType.h"
#include "palette/ColorSet.h"

#include <concepts>
#include <string>
#include <vector>

class LevelObjectBase;

// One kind of level object (wall, enemy, item or trigger): its mesh, health, score and colors, and what happens when
// it is shot or touched. All objects of a kind share one record from EnemySetups.
struct EnemySetup {
	enum class ScoreMode {
		ShowAlways_ShootableTarget,
		Wall_Structure_ShowOnlyIfShotByPlayer,
		Collectible,
		IgnoreAlways
	};

	// Bit masks; test them with HasFlag and HasMask.
	using DamageMode = ::DamageMode;
	enum class TargetingMode {
		None = 0,
		Target = 1, // gets a lock-on icon and attracts missiles
		BonusPickup = 2,
		OOOBB = 4,
		Checkpoint = 8,
		Default = Target,
		Preset_Turret = Target,
		Preset_Wall = None,
		Event = None
	};
	enum class SightMode { NoBlocking = 0, BlocksSight = 1 };

	using hitDelegate = void (*)(LevelObjectBase& object, DamageType type, int damageGot, int healthLeft);
	using collisionDelegate = void (*)(LevelObjectBase& object);
	using rewardDelegate = int (*)(const EnemySetup& setup, int difficulty);

	struct AttachPoint {
		Vec3 posOffset;
		Quat rotOffset;
	};

	static constexpr float SlowdownPercentage = 0.13f;
	static constexpr float SpeedUpPercentage = 0.13f;

	static int onCalcSimpleReward(const EnemySetup& setup, int difficulty);

	// The score for shooting one down.
	int Reward(int difficulty) const { return onReward_call(*this, difficulty); }
	bool IsCollisionIgnorable() const;

	std::string myEnemyRefName;
	std::string meshName;
	std::string titleName; // shown to the player
	ScoreMode scoreMode = ScoreMode::ShowAlways_ShootableTarget;
	int baseScore = 0;
	float scoreDifficultyPercentage = 0; // growth per difficulty level, as a fraction of baseScore
	int baseHealth = 1;
	float healthUpPerDifficulty = 0; // growth per difficulty level, as a fraction of baseHealth
	ColorSet baseColor = ColorSet::Aqua;
	ColorSet laserColor = ColorSet::Lime; // of the glowing edges
	DamageMode getDamageMode = DamageMode::Default;
	TargetingMode targetingMode = TargetingMode::Target;
	SightMode sightMode = SightMode::NoBlocking;
	hitDelegate onHitByWeapon_call = nullptr;
	collisionDelegate onCollided2Player_call = nullptr;
	rewardDelegate onReward_call = onCalcSimpleReward;
	std::string strDesc;
	CollisionMode collideMode = CollisionMode::BoundingBoxOnly;
	std::vector<AttachPoint> attachPoints;
};

template<class T>
concept EnemySetupMask = std::same_as<T, EnemySetup::DamageMode> || std::same_as<T, EnemySetup::TargetingMode> ||
						 std::same_as<T, EnemySetup::SightMode>;

// All bits of `flag` are set.
template<EnemySetupMask Mask> constexpr bool HasFlag(Mask me, Mask flag) { return (int(me) & int(flag)) == int(flag); }
// Any bit of `mask` is set.
template<EnemySetupMask Mask> constexpr bool HasMask(Mask me, Mask mask) { return (int(me) & int(mask)) != 0; }
