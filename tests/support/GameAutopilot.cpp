#include "support/GameAutopilot.h"

#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "engine/render/Camera.h"
#include "game/level/enemies/EnemySetups.h"
#include "game/player/Player.h"
#include "game/tunnel/Lerper.h"
#include "game/weapons/PlayerWeapon.h"
#include "game/weapons/Projectiles.h"
#include "persistence/ConfigPersistent.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/hud/HUDController.h"

#include <algorithm>
#include <cmath>

namespace {

using PositionType = LevelObjectBase::PositionType;

constexpr float LOOK_AHEAD_SECONDS = 0.8f;
constexpr float WEAPON_RANGE = 60;
constexpr float PATIENCE_SECONDS = 60; // after this long at a boss the pilot shoots at its walls too

Vec3 AimPoint(const LevelObjectBase& object) {
	return object.GetLastKnownPosition(PositionType::EnemyTargetLockingCenter);
}

Vec3 CameraPosition() { return Player::GetViewCamTForm()->Position(); }

// The world point under the crosshair at a distance from the camera.
Vec3 UnderCrosshair(float distance) {
	const Vec3 crosshair = HUDController::GetDirectCrosshairVPos();
	return Player::GetViewCam()->FromViewport({crosshair.x, crosshair.y, distance});
}

Vec2 AcrossPath(Vec3 offset, const Lerper& path) { return {Dot(offset, path.Right()), Dot(offset, path.Up())}; }

// A step towards the position from which the crosshair covers the target. The crosshair swings outwards as the ship
// moves, so the step is smaller for a distant target.
Vec2 AimingPosition(const LevelObjectBase& target) {
	const float depth = Player::GetViewCam()->ToViewport(AimPoint(target)).z;
	const Vec2 miss = AcrossPath(AimPoint(target) - UnderCrosshair(depth), *Player::PathLerper());
	return Player::PlayerUV() + miss * (0.8f / (1 + 0.08f * depth));
}

bool IsWorthCollecting(const LevelObjectBase& object, bool takesSpeedUps) {
	const EnemySetup* kind = object.refOriginalEnemySetupInfo;
	return kind && kind->scoreMode == EnemySetup::ScoreMode::Collectible &&
		   (takesSpeedUps || kind->myEnemyRefName != EnemySetups::ItemName_SpeedUp) &&
		   kind->myEnemyRefName != EnemySetups::ItemName_SlowDown;
}

// The next item that the ship will pass, if it is close enough to be worth steering for.
const LevelObjectBase* NextItem(bool takesSpeedUps) {
	for (const LevelObjectBase* object : LevelObjectBase::activeMoverItems()) { // oldest, and so nearest, first
		if (!IsWorthCollecting(*object, takesSpeedUps) || !object->IsPositionInitialized()) continue;
		const float ahead = MetersAhead(*object);
		if (ahead > 0 && ahead < Player::CurSpeed()) return object;
	}
	return nullptr;
}

Vec2 ClampLength(Vec2 v, float maxLength) { return Length(v) > maxLength ? Normalized(v) * maxLength : v; }

Vec2 ClampToTunnel(Vec2 uv) {
	const Vec2 radius = Player::TunnelDimensions().wh;
	return {Clamp(uv.x, -radius.x, radius.x), Clamp(uv.y, -radius.y, radius.y)};
}

// Moves the wanted position aside if an enemy shot would hit the ship on its way there.
Vec2 AvoidShots(Vec2 wanted) {
	constexpr float CLEARANCE = 1.2f;
	const Lerper& path = *Player::PathLerper();
	const Vec2 ship = Player::PlayerUV();
	for (const Projectiles::Projectile& shot : Projectiles::activeProjectiles()) {
		const Vec3 offset = shot.curPos_HeadOfTheLaser - path.Pos(), velocity = shot.curFlyingNormal * shot.speed;
		const float seconds = Dot(offset, path.Forward()) / (Player::CurSpeed() - Dot(velocity, path.Forward()));
		if (!shot.iCanStillCauseDamage || !(seconds > 0)) continue;

		const Vec2 impact = AcrossPath(offset + velocity * seconds, path);
		const Vec2 shipThen = ship + ClampLength(wanted - ship, Autopilot::SIDE_SPEED * seconds);
		if (Distance(shipThen, impact) > CLEARANCE) continue;
		// Stay on the ship's side of the impact. If the ship is right on it, or a wall is in the way, go inwards.
		wanted = impact + Normalized(ship - impact) * (1.5f * CLEARANCE);
		if (Distance(ship, impact) < 0.1f || Distance(ClampToTunnel(wanted), impact) < CLEARANCE)
			wanted = impact + Vec2{impact.x > 0 ? -CLEARANCE : CLEARANCE, impact.y > 0 ? -CLEARANCE : CLEARANCE};
	}
	return wanted;
}

} // namespace

void Autopilot::Update(float seconds) {
	if (!Player::IsPlayerAliveAndActive()) {
		for (const int hand : {0, 1}) SetTrigger(hand, false);
		// Center the hands once and leave them alone: the countdown waits for a still device.
		if (!Same(steering_, {})) SteerTowards({}, 1000);
		return;
	}
	frameSeconds_ = seconds;
	flightSeconds_ += seconds;
	heldSeconds_ = Player::IsHeldByBoss() ? heldSeconds_ + seconds : 0;
	RefillShield();
	if (!settings.steers) return;

	const LevelObjectBase* target = ChooseTarget();
	targetID_ = target ? target->myCreationID : 0;
	const Vec2 wanted = AvoidShots(ClampToTunnel(WantedPosition(target)));
	SteerTowards(Player::IsHeldByBoss() ? wanted : Dodge(wanted), seconds);

	// Some weapons fire on the press or the release, so keep clicking. Support weapons are saved for the boss.
	const bool fires = target && IsAimingAt(*target) && std::fmod(flightSeconds_, 0.25f) < 0.2f;
	for (const int hand : {0, 1}) {
		const bool isPrimary = Player::GetWeaponByHandIndex(hand).weaponType == PlayerWeapon::WeaponType::Primary;
		SetTrigger(hand, fires && (isPrimary || Player::IsHeldByBoss()));
	}
}

void Autopilot::RefillShield() const {
	GUI_GameHUD& hud = *GUI_GameHUD::instance();
	if (settings.shield == Shield::Honest || !hud.IsVisible()) return; // the HUD resets the shield when it appears
	constexpr int GHOST_SHIELD = 1000;
	if (hud.CurShield() < GHOST_SHIELD) hud.SetCurShield(GHOST_SHIELD);
}

// --- Shooting

// The nearest target in sight, preferring the current one. At a boss a hidden target will do: it may be on the far face
// of a plate that is about to flip over.
const LevelObjectBase* Autopilot::ChooseTarget() const {
	const bool mayShoot =
		settings.shoots == Shoots::Always || (settings.shoots == Shoots::WhenHeldByBoss && Player::IsHeldByBoss());
	if (!mayShoot || !Player::HasWeapons()) return nullptr;

	const LevelObjectBase* best = nullptr;
	float bestCost = 2 * WEAPON_RANGE;
	const auto consider = [&](const LevelObjectBase& object) {
		if (!object.IsAlive() || !object.IsPositionInitialized()) return;
		if (object.liveStatus != LevelObjectBase::ObjectLiveStatus::Live) return;
		if (!object.ICanBeTargetedByMissile() && heldSeconds_ < PATIENCE_SECONDS) return;
		const float ahead = MetersAhead(object);
		if (ahead < 3 + 0.3f * Player::CurSpeed()) return; // too late to aim at
		// Measured from the path, not from the ship, so that steering doesn't change the choice.
		const float distance = Distance(AimPoint(object), Player::PathLerper()->Pos());
		if (distance > WEAPON_RANGE) return;
		const bool isInSight = object.LineOfSightTest(CameraPosition(), AimPoint(object));
		if (!isInSight && !Player::IsHeldByBoss()) return;
		const float cost = distance + (isInSight ? 0 : WEAPON_RANGE) - (object.myCreationID == targetID_ ? 10 : 0);
		if (cost >= bestCost) return;
		best = &object;
		bestCost = cost;
	};
	for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems()) {
		consider(*root);
		for (const LevelObjectBase* child : root->childObjs) consider(*child);
	}
	return best;
}

// True if the crosshair is on the target, or on an obstacle that stands between the ship and a boss.
bool Autopilot::IsAimingAt(const LevelObjectBase& target) {
	hits_.clear();
	LevelObjectBase::EvaluateRayHitsToAll(CameraPosition(), UnderCrosshair(WEAPON_RANGE), DamageMode::DirectShot,
										  hits_);
	const auto first = std::ranges::min_element(hits_, {}, &LevelObjectBase::TargetHitPoints::hitDistance);
	if (first == hits_.end()) return false;
	const bool isLeftoverObstacle =
		Player::IsHeldByBoss() && first->levelObjectBase->myStructureID != target.myStructureID;
	return first->levelObjectBase == &target || isLeftoverObstacle;
}

void Autopilot::SetTrigger(int hand, bool isDown) {
	if (std::exchange(isTriggerDown_[hand], isDown) == isDown) return;
	if (isDown) triggerPulls_++;
	if (settings.firesByMouse)
		InputFeed::MouseButton(hand == 0 ? InputFeed::Button::Left : InputFeed::Button::Right, isDown);
	else
		Player::OnClickWeaponHand(isDown, hand);
}

// --- Steering

Vec2 Autopilot::WantedPosition(const LevelObjectBase* target) const {
	const LevelObjectBase* item = settings.collects ? NextItem(settings.takesSpeedUps) : nullptr;
	if (item) return item->GetPosUV();
	if (target) return AimingPosition(*target);
	return steering_ * 0.99f; // drift back to the center
}

void Autopilot::FindObstacles() {
	constexpr float HALF_DEPTH = 4.5f; // of the deepest obstacle: a spinning plate seen edge-on
	constexpr float MAX_PREDICTION_SECONDS = 0.25f;
	const float speed = std::max(Player::CurSpeed(), 5.0f);
	obstacles_.clear();
	for (const LevelObjectBase* object : LevelObjectBase::activeMoverItems()) {
		if (!IsObstacle(*object)) continue;
		const float ahead = MetersAhead(*object);
		if (ahead < -HALF_DEPTH || ahead > HALF_DEPTH + speed * LOOK_AHEAD_SECONDS) continue;

		const float meters = std::max(ahead, 0.0f);
		const TempLerper there(*Player::PathLerper());
		bool isAtTunnelEnd;
		there->StepInGameArea(meters, isAtTunnelEnd);
		// A sliding obstacle is tested where its current movement is taking it.
		const Vec3 lastStep =
			object->GetCurrentFrameData().lastEvaluatedWPos - object->GetPreviousFrameData().lastEvaluatedWPos;
		const Vec3 drift = lastStep * (std::min(meters / speed, MAX_PREDICTION_SECONDS) / frameSeconds_);
		obstacles_.push_back({meters / speed, CrossSection::BlockedBy(*object, *there, -std::min(meters, HALF_DEPTH),
																	  HALF_DEPTH, drift)});
	}
	std::ranges::sort(obstacles_, {}, &Obstacle::seconds);
}

// The cells at the first obstacle from which the ship can pass the following ones, keeping `margin` cells clear of
// each. Works backwards from the farthest; an obstacle that leaves no way on discards those behind it. Empty if the
// ship can't get past even the first in time.
std::optional<CrossSection> Autopilot::SafeCells(int margin) const {
	const auto reachIn = [](float seconds) { return ToInt(seconds * SIDE_SPEED); };
	CrossSection safe = CrossSection::All();
	float nextSeconds = obstacles_.back().seconds;
	for (auto obstacle = obstacles_.rbegin(); obstacle != obstacles_.rend(); ++obstacle) {
		const CrossSection free = ~obstacle->blocked.Widened(margin);
		safe = free & safe.Widened(reachIn(nextSeconds - obstacle->seconds));
		if (safe.IsEmpty()) safe = free;
		nextSeconds = obstacle->seconds;
	}
	const CrossSection inTime = safe & CrossSection::At(Player::PlayerUV()).Widened(reachIn(nextSeconds) + 1);
	if (!inTime.IsEmpty()) return inTime;
	return std::nullopt;
}

// The safe position nearest to the wanted one.
Vec2 Autopilot::Dodge(Vec2 wanted) {
	FindObstacles();
	if (obstacles_.empty()) return wanted;
	for (const int margin : {2, 1, 0}) {
		const std::optional<CrossSection> safe = SafeCells(margin);
		if (!safe) continue;
		if (safe->Contains(wanted) && safe->Contains(steering_)) return wanted;
		// Get to safety first; only then move on towards the wanted position.
		return safe->Contains(steering_) ? (*safe & CrossSection::At(steering_).Widened(1)).NearestTo(wanted)
										 : safe->NearestTo(steering_);
	}
	const CrossSection free = ~obstacles_.front().blocked;
	return free.IsEmpty() ? wanted : free.NearestTo(steering_);
}

void Autopilot::SteerTowards(Vec2 uv, float seconds) {
	steering_ += ClampLength(ClampToTunnel(uv) - steering_, SIDE_SPEED * seconds);

	const ConfigPersistentData& saved = ConfigPersistent::Saved();
	const float least = Player::IsHeldByBoss() ? ConfigPersistentData::DEFAULT_MOVEMENT_RANGE : 0;
	const float degreesPerMeter = 4 / (0.7f + 0.7f * std::max(saved.GyroMovementRange(), least));
	const Vec2 turn = steering_ * degreesPerMeter;
	InputFeed::Hands().Recenter();
	InputFeed::Hands().TurnBy(
		{saved.GyroFlipMovementX() ? -turn.x : turn.x, saved.GyroFlipMovementY() ? -turn.y : turn.y, 0});
}
