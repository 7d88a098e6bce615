// The lasers that enemies fire at the player. They outlive the game in which they were fired and leave as the tunnel
// flies on.
#pragma once

#include "engine/base/Math.h"
#include "visuals/lasers/PooledLaser.h"

#include <span>

namespace Projectiles {
constexpr float DefaultLaserLength = 0.5f;
constexpr float DEFAULT_PROJECTILE_SPEED = 30; // at difficulty 0
constexpr float MAX_PROJECTILE_SPEED = 100;    // from difficulty 1 on

struct Projectile {
	Vec3 curFlyingNormal;
	Vec3 curPos_HeadOfTheLaser;
	Vec3 lastFramePos_Tail;
	float speed = DEFAULT_PROJECTILE_SPEED;
	float lifetime = 0;
	bool iCanStillCauseDamage = true; // a laser hits once and then flies on
	PooledLaser volumeLaser;
};

// Fires at where the player is about to be. The result is valid until the next shot, update or removal.
const Projectile& ShootPlayerWithLaser(Vec3 projStartPos, int difficulty);

// Moves every laser, tests it against the player and removes those that have passed.
void UpdateTick(float gameTick);
void Remove(const Projectile& proj); // ignores one that is not in flight
void ReAlign2WorldOrigo(Vec3 offset);
std::span<const Projectile> activeProjectiles();

// Where a bullet meets a target that keeps its velocity; the target's position when it never does.
Vec3 calcPredictHitPos(Vec3 shootPos, float bulletSpeed, Vec3 targetPos, Vec3 targetVelocity);
} // namespace Projectiles
