#pragma once

#include "game/weapons/PlayerWeapon.h"
#include "visuals/lasers/PooledLaser.h"

#include <vector>

class LevelObjectBase;

// Locks every target that the crosshair passes over while the button is held, and fires one missile at each on
// release. A missile can't miss: it is a timed beam that closes in on its target from a random side.
class PlayerWeapon_Missile : public PlayerWeapon {
public:
	explicit PlayerWeapon_Missile(WeaponStats stats);

	int LockCount() const { return int(lockedTargets.size()); }
	int MissilesInFlight() const { return int(liveMissiles.size()); }

	void onReset() override;
	void onTick(float gameTick) override;

private:
	// Level objects are pooled: the creation id tells whether the pointer still means the same one.
	struct Target {
		LevelObjectBase* object;
		int creationID;

		bool IsSameObject() const;
		bool IsAlive() const;
	};
	struct LiveFiredDelayMissiles {
		Target target;
		int dealingDamage;
		Vec3 incomingDirection; // from the target to the missile's start
		float startingTime, currentTimer2Zero;
		int ticksAtTarget = 0;
		PooledLaser volumeLaser;

		bool Fly(float gameTick); // false when it has hit, or lost its target
		void PlaceBeam();
	};

	DescStat SpeedStat() const override { return {"Missiles", CalcBulletMaxCount()}; }

	void updateLiveFlyingMissiles(float gameTick);
	void LockTargetsUnderCrosshair();
	void updateTargetIcons();
	void shootTheLockedTargetsNow();
	void startMissileFire2TargetAndMarkDeath(int seriesFireIndex, Target target);

	std::vector<Target> lockedTargets; // in the order of locking, which is the order of impact
	std::vector<LiveFiredDelayMissiles> liveMissiles;
};
