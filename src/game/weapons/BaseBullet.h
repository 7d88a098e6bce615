#pragma once

#include "engine/base/Math.h"

#include <vector>

class PlayerWeapon;

// A projectile of the player. It flies straight towards the crosshair and spends its damage on the objects that it
// crosses, closest first.
struct BaseBullet {
	// Leaves the ship at the weapon's projectile speed plus the ship's own.
	explicit BaseBullet(const PlayerWeapon& weapon);

	void UpdateTick(float gameTick);
	bool TestCollision(); // deals damage along the last move; true when none is left
	bool IsOutOfRange() const;
	Vec3 ShownPos() const { return flyPos + flyDirection * shownAhead; } // where it is drawn
	void realign2World(Vec3 offset);

	Vec3 flyPos, prevPos;
	Vec3 flyDirection;
	float lastKnownPlayerSpeed;
	float myLaunchSpeed;
	float shownAhead; // in meters
	int damage;
	float lifeTime = 0;
};

// The live projectiles of one weapon. Bullet derives from BaseBullet and draws itself in UpdateProjection.
template<class Bullet> class FlyingBullets {
public:
	FlyingBullets() { bullets_.reserve(20); }

	const std::vector<Bullet>& All() const { return bullets_; }
	void Fire(const PlayerWeapon& weapon) { bullets_.emplace_back(weapon).UpdateProjection(); }
	void Clear() { bullets_.clear(); }

	// Newest first: of two bullets that reach an object in one frame, the newer one hits it.
	void Update(float gameTick) {
		for (int i = int(bullets_.size()) - 1; i >= 0; --i) {
			Bullet& bullet = bullets_[i];
			bullet.UpdateTick(gameTick);
			bullet.UpdateProjection();
			if (bullet.TestCollision() || bullet.IsOutOfRange()) bullets_.erase(bullets_.begin() + i);
		}
	}
	void Realign(Vec3 offset) {
		for (Bullet& bullet : bullets_) bullet.realign2World(offset);
	}

private:
	std::vector<Bullet> bullets_;
};
