#include "game/weapons/PlayerWeapon_Missile.h"

#include "audio/AudioManager.h"
#include "engine/objects/Guard.h"
#include "game/player/Player.h"
#include "game/weapons/WeaponAiming.h"
#include "math/random/ZELRandoms.h"
#include "ui/hud/HUDController.h"
#include "visuals/lasers/VolumeLaser.h"

#include <algorithm>

namespace {
constexpr float START_DISTANCE = 50; // from the target
constexpr float Visual_Missile_Length = 30;
constexpr float Visual_Missile_Thickness = 2; // at the tail; the head has a fifth of it
} // namespace

PlayerWeapon_Missile::PlayerWeapon_Missile(WeaponStats stats) : PlayerWeapon(std::move(stats)) {
	lockedTargets.reserve(20);
	liveMissiles.reserve(40);
}

bool PlayerWeapon_Missile::Target::IsSameObject() const { return object->myCreationID == creationID; }
bool PlayerWeapon_Missile::Target::IsAlive() const { return IsSameObject() && object->IsAlive(); }

void PlayerWeapon_Missile::onReset() {
	liveMissiles.clear();
	lockedTargets.clear();
	PlayerWeapon::onReset();
}

void PlayerWeapon_Missile::onTick(float gameTick) {
	updateLiveFlyingMissiles(gameTick);
	// Each new press follows a release, which may have come within the same frame.
	for (int presses = TakePresses(); presses > 0; --presses) {
		shootTheLockedTargetsNow();
		LockTargetsUnderCrosshair();
	}
	if (isFireButtonDown) {
		LockTargetsUnderCrosshair();
		updateTargetIcons();
		ShowShotsLeft(CalcBulletMaxCount() - LockCount());
	} else {
		shootTheLockedTargetsNow();
		ShowShotsLeft(CalcBulletMaxCount());
	}
}

// --- Locking

// The magazine is checked against the icons of the last frame, so one ray through several targets locks them all.
void PlayerWeapon_Missile::LockTargetsUnderCrosshair() {
	if (HUDController::LockedCount() >= CalcBulletMaxCount()) return;
	for (const LevelObjectBase::TargetHitPoints& hit : WeaponAiming::calcInfiniteRayHits(*this)) {
		LevelObjectBase* object = hit.levelObjectBase;
		if (!object->ICanBeTargetedByMissile() || !object->IsAlive()) continue;
		const auto known = std::ranges::find(lockedTargets, object, &Target::object);
		if (known != lockedTargets.end()) {
			known->creationID = object->myCreationID;
			continue;
		}
		AudioManager::PlaySound(AudioTypes::lockTarget);
		lockedTargets.push_back({object, object->myCreationID});
	}
}

// A target that has disappeared takes its lock and its missiles with it.
void PlayerWeapon_Missile::updateTargetIcons() {
	std::erase_if(lockedTargets, [this](const Target& lock) {
		if (lock.IsAlive()) {
			HUDController::IamLockedTarget(*lock.object);
			return false;
		}
		HUDController::RemoveLockFromTarget(*lock.object);
		std::erase_if(liveMissiles, [&](const auto& missile) { return missile.target.object == lock.object; });
		return true;
	});
}

// --- Launch and flight

void PlayerWeapon_Missile::shootTheLockedTargetsNow() {
	HUDController::ClearAllLocksAfterShot();
	if (lockedTargets.empty()) return;
	analyticsFired();
	int launched = 0;
	for (const Target& lock : lockedTargets)
		if (lock.IsAlive()) Guarded(titleName, [&] { startMissileFire2TargetAndMarkDeath(launched++, lock); });
	lockedTargets.clear();
}

void PlayerWeapon_Missile::startMissileFire2TargetAndMarkDeath(int seriesFireIndex, Target target) {
	const int damage = CalcFullRechargedDamage();
	target.object->SetPendingDamage(damage);
	const float angle = float(seriesFireIndex) * 10 + ZELRandoms::RandomAngle360();
	const float flightTime = CalcProjectileSpeed() * float(seriesFireIndex + 1);
	liveMissiles.push_back({
		.target = target,
		.dealingDamage = damage,
		.incomingDirection = AngleAxis(angle, Vec3::Forward) * Player::Up() * START_DISTANCE,
		.startingTime = flightTime,
		.currentTimer2Zero = flightTime,
	});
}

void PlayerWeapon_Missile::updateLiveFlyingMissiles(float gameTick) {
	for (int i = MissilesInFlight() - 1; i >= 0; --i)
		if (!liveMissiles[i].Fly(gameTick)) liveMissiles.erase(liveMissiles.begin() + i);
}

bool PlayerWeapon_Missile::LiveFiredDelayMissiles::Fly(float gameTick) {
	if (!target.IsSameObject()) return false;
	currentTimer2Zero -= gameTick;
	PlaceBeam();
	// The impact waits one tick, so that the beam is seen touching the target.
	if (currentTimer2Zero > 0 || ++ticksAtTarget < 2) return true;
	Guarded("Missile", [this] { target.object->CauseDamage(DamageType::Explosion, dealingDamage); });
	return false;
}

void PlayerWeapon_Missile::LiveFiredDelayMissiles::PlaceBeam() {
	if (!volumeLaser) volumeLaser = TakeLaser(ColorSet::Metallic);
	const Vec3 impact = target.object->GetLastKnownPosition(LevelObjectBase::PositionType::EnemyTargetLockingCenter);
	const Vec3 head = Lerp(impact, impact + incomingDirection, currentTimer2Zero / startingTime);
	const Vec3 tail = head + Normalized(incomingDirection) * Visual_Missile_Length;
	volumeLaser->SetNewCoords(tail, head, Visual_Missile_Thickness, 0.2f * Visual_Missile_Thickness);
}
