#include "game/weapons/BaseBullet.h"

#include "engine/frame/Clock.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeapon.h"
#include "game/weapons/WeaponAiming.h"

#include <algorithm>

// Upgrades slow a weapon's shots, without an end. Below this speed they would no longer leave the ship.
static constexpr float MIN_SPEED_FROM_SHIP = 10;

// The ship moves before its shots, so they leave it with a lead of one frame's flight. After a shorter frame they are
// drawn further ahead, with the lead that they have at 60 frames a second: closer to the camera they would flash at any
// speed.
BaseBullet::BaseBullet(const PlayerWeapon& weapon)
	: flyPos(Player::Position()), prevPos(flyPos),
	  flyDirection(Normalized(WeaponAiming::calcShootingDirection(weapon) - flyPos)),
	  lastKnownPlayerSpeed(Player::CurSpeed()),
	  myLaunchSpeed(std::max(weapon.CalcProjectileSpeed(), MIN_SPEED_FROM_SHIP) + Player::CurSpeed()),
	  shownAhead((1 - Clock::FrameWeight()) / 60 * Player::CurSpeed()), damage(weapon.ShotDamage()) {}

void BaseBullet::UpdateTick(float gameTick) {
	// Speed up with the ship, so that it never overtakes its own shots.
	if (Player::CurSpeed() > lastKnownPlayerSpeed) {
		myLaunchSpeed += Player::CurSpeed() - lastKnownPlayerSpeed;
		lastKnownPlayerSpeed = Player::CurSpeed();
	}
	prevPos = flyPos;
	flyPos += flyDirection * gameTick * myLaunchSpeed;
	lifeTime += gameTick;
}

bool BaseBullet::TestCollision() {
	for (const LevelObjectBase::TargetHitPoints& hit : WeaponAiming::HitsAlong(prevPos, flyPos)) {
		damage -= hit.levelObjectBase->CauseDamage(DamageType::Explosion, damage);
		if (damage < 1) return true;
	}
	return false;
}

bool BaseBullet::IsOutOfRange() const {
	constexpr float RANGE = 100;
	return SquaredLength(flyPos - Player::Position()) > RANGE * RANGE;
}

void BaseBullet::realign2World(Vec3 offset) {
	flyPos += offset;
	prevPos += offset;
}
