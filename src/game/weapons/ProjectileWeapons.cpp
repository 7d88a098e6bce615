#include "game/weapons/ProjectileWeapons.h"

#include "audio/AudioManager.h"
#include "game/player/Player.h"
#include "visuals/lasers/VolumeLaser.h"

namespace {
constexpr float BULLET_SIZE = 0.1f; // length of a bullet's or rocket's beam
constexpr int ROCKETS_PER_RECHARGE = 2;
} // namespace

// --- Pulser

PlayerWeapon_Pulser::LiveBullet::LiveBullet(const PlayerWeapon& weapon)
	: BaseBullet(weapon), rightVector(Player::Right() * Player::PlayerLocalCollisionRegion().x),
	  fakeUpVector(Player::Up() * (Player::PlayerLocalCollisionRegion().y * -3)), laserLeft(TakeLaser(ColorSet::Aqua)),
	  laserRight(TakeLaser(ColorSet::Aqua)) {}

void PlayerWeapon_Pulser::LiveBullet::UpdateProjection() {
	const Vec3 center = (prevPos + ShownPos()) * 0.5f + Lerp(fakeUpVector, {}, lifeTime * 3);
	const Vec3 halfLength = flyDirection * (BULLET_SIZE * 0.5f);
	const Vec3 back = center - halfLength, front = center + halfLength;
	laserLeft->SetNewCoords(back - rightVector, front - rightVector, 1, 1);
	laserRight->SetNewCoords(back + rightVector, front + rightVector, 1, 1);
}

void PlayerWeapon_Pulser::onReset() {
	liveBullets.Clear();
	PlayerWeapon::onReset();
}

void PlayerWeapon_Pulser::onTick(float gameTick) {
	if (TickRechargeAndTryFire(gameTick)) {
		AudioManager::PlaySound(AudioTypes::pulserShoot);
		liveBullets.Fire(*this);
	}
	liveBullets.Update(gameTick);
}

// --- Rocket

PlayerWeapon_Rocket::LiveRockets::LiveRockets(const PlayerWeapon& weapon)
	: BaseBullet(weapon), laser(TakeLaser(ColorSet::Green)) {}

void PlayerWeapon_Rocket::LiveRockets::UpdateProjection() {
	const Vec3 head = ShownPos();
	laser->SetNewCoords(head - flyDirection * BULLET_SIZE, head, 1, 1);
}

void PlayerWeapon_Rocket::onReset() {
	liveRockets.Clear();
	onRecharge();
	PlayerWeapon::onReset();
}

void PlayerWeapon_Rocket::onRecharge() {
	curRocketCount = std::min(curRocketCount + ROCKETS_PER_RECHARGE, CalcBulletMaxCount());
}

void PlayerWeapon_Rocket::onTick(float gameTick) {
	for (int shots = TakeShots(); shots > 0 && curRocketCount > 0; --shots) fireRocket();
	ShowShotsLeft(curRocketCount);
	liveRockets.Update(gameTick);
}

void PlayerWeapon_Rocket::fireRocket() {
	isFireButtonDown = false; // one rocket per press
	--curRocketCount;
	AudioManager::PlaySound(AudioTypes::rocketShoot);
	liveRockets.Fire(*this);
	analyticsFired();
}
