#include "game/level/enemies/EnemyWeaponSetup.h"

#include "game/level/ai/AISetup.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/weapons/Projectiles.h"
#include "ui/hud/HUDController.h"

#include <stdexcept>

namespace {

using PositionType = LevelObjectBase::PositionType;
using WeaponType = EnemyWeaponValues::WeaponType;

constexpr EnemyWeaponValues LASER{
	.weaponType = WeaponType::LaserBeam, .weaponTimer = TimeValue(0.6f), .cooldownTimer = TimeValue(0.7f)};
constexpr EnemyWeaponValues MISSILE{.weaponType = WeaponType::Missile,
									.weaponTimer = TimeValue(0.5f),
									.cooldownTimer = TimeValue(10),
									.weaponDamage = 2,
									.energyLeft = 1};

const EnemyWeaponValues& Preset(std::string_view refName) {
	if (refName == EnemyWeaponSetup::W_LASER) return LASER;
	if (refName == EnemyWeaponSetup::W_MISSILE) return MISSILE;
	throw std::out_of_range("no enemy weapon preset: " + std::string(refName));
}

} // namespace

EnemyWeaponSetup& EnemyWeaponSetup::GetWeapon(std::string_view refName, int difficulty) {
	const EnemyWeaponValues& preset = Preset(refName);
	EnemyWeaponSetup& weapon = *Pool().Get();
	static_cast<EnemyWeaponValues&>(weapon) = preset;
	weapon.weaponTimer = TimeValue(preset.weaponTimer, difficulty);
	weapon.cooldownTimer = TimeValue(preset.cooldownTimer, difficulty);
	return weapon;
}

void EnemyWeaponSetup::recycle() { static_cast<EnemyWeaponValues&>(*this) = {}; }

void EnemyWeaponSetup::UpdateTick(const StateParameters& values) {
	if (!cooldownTimer.IfPassed()) {
		const float overshoot = cooldownTimer.AddTickAndStop(values.tick);
		if (!cooldownTimer.IfPassed()) return;
		weaponTimer.RawSetTime(-overshoot);
	}
	weaponTimer.AddTick(values.tick);
	if (weaponTimer.Time() < 0) return;

	const Vec3 center = values.myObject.GetLastKnownPosition(PositionType::EnemyTargetLockingCenter);
	values.myAI.updateFlare(center, weaponTimer.CalcLerp());
	HUDController::IamPoweringUp(values.myObject, center, weaponTimer.CalcLerp());
	if (weaponTimer.TestAndReset()) Fire(values);
}

void EnemyWeaponSetup::Fire(const StateParameters& values) {
	AISetup& ai = values.myAI;
	const float overshoot = weaponTimer.Time();
	ai.timerGroup.actionTimer.RawSetTime(-overshoot);
	cooldownTimer.RawSetTime(-overshoot);
	weaponTimer.Reset();
	ai.curState = AISetup::LogicState::Idle;

	const Vec3 muzzle = values.myObject.GetLastKnownPosition(PositionType::EnemyWeaponCenter);
	Projectiles::ShootPlayerWithLaser(muzzle, ai.curStats.curLevel);
}
