#include "game/weapons/Projectiles.h"

#include "engine/base/PerApp.h"
#include "game/player/Player.h"
#include "game/tunnel/Lerper.h"
#include "palette/TextureGenerator.h"
#include "visuals/lasers/VolumeLaser.h"

#include <algorithm>
#include <vector>

namespace Projectiles {
namespace {
constexpr float AIM_IN_FRONT_OF_PLAYER_SECONDS = 8 / 60.0f; // of forward flight
constexpr float MAX_LIFETIME = 10; // a laser fired forwards outruns the player and never falls behind

struct LiveProjectiles {
	std::vector<Projectile> all;
	LiveProjectiles() { all.reserve(50); }
};

std::vector<Projectile>& Live() { return PerApp<LiveProjectiles>().all; }

Vec3 AimAtPlayer(Vec3 start, float speed) {
	const float lead = Player::CurSpeed() * AIM_IN_FRONT_OF_PLAYER_SECONDS;
	const Vec3 target = Player::Position() + Player::Forward() * lead;
	const Vec3 steering = Player::Orientation() * Player::SecondVelocity4Aiming(); // from view to world axes
	const Vec3 aim = calcPredictHitPos(start, speed, target, steering);
	for (const Vec3 direction : {Normalized(aim - start), Normalized(target - start)})
		if (!Same(direction, {})) return direction;
	return -Player::Forward();
}

void Move(Projectile& laser, float gameTick) {
	laser.lifetime += gameTick;
	laser.curPos_HeadOfTheLaser += laser.curFlyingNormal * gameTick * laser.speed;
	const Vec3 head = laser.curPos_HeadOfTheLaser;
	const Vec3 tail = head - laser.curFlyingNormal * DefaultLaserLength;
	laser.volumeLaser->SetNewCoords(tail, head, 1, 1);

	// Sweep the whole frame, including the player's own advance, so that no speed lets a laser skip the ship.
	const Vec3 sweepStart = laser.lastFramePos_Tail + Player::Forward() * (Player::CurSpeed() * gameTick);
	if (laser.iCanStillCauseDamage && Player::IsProjectileHit(sweepStart, head)) laser.iCanStillCauseDamage = false;
	laser.lastFramePos_Tail = tail;
}

bool HasPassed(const Projectile& laser) {
	return laser.lifetime > MAX_LIFETIME || Player::PathLerper()->IsPointBehindLerper(laser.lastFramePos_Tail);
}
} // namespace

const Projectile& ShootPlayerWithLaser(Vec3 projStartPos, int difficulty) {
	Projectile& laser = Live().emplace_back();
	laser.speed = Lerp(DEFAULT_PROJECTILE_SPEED, MAX_PROJECTILE_SPEED, float(difficulty)) + Player::CurSpeed();
	laser.curFlyingNormal = AimAtPlayer(projStartPos, laser.speed);
	laser.curPos_HeadOfTheLaser = projStartPos + laser.curFlyingNormal * DefaultLaserLength;
	laser.lastFramePos_Tail = laser.curPos_HeadOfTheLaser;
	const ColorSet color = TextureGenerator::debugGetRandomColor();
	laser.volumeLaser = TakeLaser(color == ColorSet::Gray ? ColorSet::Metallic : color); // a gray beam has no glow
	Move(laser, 0);
	return laser;
}

void UpdateTick(float gameTick) {
	for (Projectile& laser : Live()) Move(laser, gameTick);
	std::erase_if(Live(), HasPassed);
}

void Remove(const Projectile& proj) {
	const auto found = std::ranges::find(Live(), &proj, [](const Projectile& laser) { return &laser; });
	if (found != Live().end()) Live().erase(found);
}

void ReAlign2WorldOrigo(Vec3 offset) {
	for (Projectile& laser : Live()) {
		laser.curPos_HeadOfTheLaser += offset;
		laser.lastFramePos_Tail += offset;
	}
}

std::span<const Projectile> activeProjectiles() { return Live(); }

// Solves |toTarget + velocity * t| = speed * t for the time t.
Vec3 calcPredictHitPos(Vec3 shootPos, float bulletSpeed, Vec3 targetPos, Vec3 targetVelocity) {
	const Vec3 toTarget = targetPos - shootPos;
	const float a = SquaredLength(targetVelocity) - bulletSpeed * bulletSpeed;
	const float b = 2 * Dot(targetVelocity, toTarget);
	const float discriminant = b * b - 4 * a * SquaredLength(toTarget);
	if (a == 0 || discriminant < 0) return targetPos;
	const float t1 = (-b - Sqrt(discriminant)) / (2 * a);
	const float t2 = (-b + Sqrt(discriminant)) / (2 * a);
	const float time = t1 > t2 && t2 > 0 ? t2 : t1;
	return time < 0 ? targetPos : targetPos + targetVelocity * time;
}
} // namespace Projectiles
