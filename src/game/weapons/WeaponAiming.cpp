#include "game/weapons/WeaponAiming.h"

#include "core/helpers/ExtensionsCamera.h"
#include "core/helpers/QuickSort.h"
#include "engine/base/PerApp.h"
#include "game/player/Player.h"
#include "ui/hud/HUDController.h"
#include "visuals/lasers/VolumeLaser.h"

namespace WeaponAiming {
namespace {
using ExtensionsCamera::ViewportCorner;

constexpr float smallNearOffset = 0.01f;
constexpr float BEAM_REACH = 0.4f; // fraction of the distance to the aim point

struct SharedHits {
	std::vector<LevelObjectBase::TargetHitPoints> closestFirst;
	SharedHits() { closestFirst.reserve(32); }
};

Vec3 UnderCrosshair(const WeaponStats& weapon, float depth) {
	const bool isDirect = weapon.targetingType == WeaponStats::TargetingMode::Direct;
	const Vec3 crosshair = isDirect ? HUDController::GetDirectCrosshairVPos() : HUDController::GetNoseCrosshairVPos();
	return Player::GetViewCam()->FromViewport({crosshair.x, crosshair.y, depth});
}

Beam BeamFrom(ViewportCorner corner, float depth, float scale, Vec3 aimPoint) {
	const Vec3 start = Player::GetViewCam()->FromViewport(ExtensionsCamera::ViewportPoint(corner, depth, scale));
	return {start, Lerp(start, aimPoint, BEAM_REACH)};
}
} // namespace

Hits HitsAlong(Vec3 from, Vec3 to) {
	auto& hits = PerApp<SharedHits>().closestFirst;
	hits.clear();
	LevelObjectBase::EvaluateRayHitsToAll(from, to, DamageMode::DirectShot, hits);
	QuickSort(hits);
	return hits;
}

Hits calcInfiniteRayHits(const WeaponStats& weapon) {
	return HitsAlong(Player::GetViewCamTForm()->Position(), UnderCrosshair(weapon, weapon.weaponFocusDistance));
}

Vec3 calcShootingDirection(const WeaponStats& weapon, std::optional<Vec3> hit) {
	const Camera& camera = *Player::GetViewCam();
	if (hit) return UnderCrosshair(weapon, camera.ToViewport(*hit).z);
	const float focus = weapon.gfxEffectFarFocusDistance;
	return UnderCrosshair(weapon, focus == 0 ? camera.farPlane + smallNearOffset : focus);
}

std::array<Beam, 3> calc3BeamPoints(Vec3 aimPoint) {
	constexpr float JUST_OFF_SCREEN = 1.1f;
	const auto from = [&](ViewportCorner corner) {
		return BeamFrom(corner, 2 * VolumeLaser::SafeNearPlane(), JUST_OFF_SCREEN, aimPoint);
	};
	return {from(ViewportCorner::LeftTop), from(ViewportCorner::RightTop), from(ViewportCorner::Bot)};
}

// Starts in front of the safe near plane, so the laser is clipped there and lights its muzzle flare.
Beam calcMegaBlastBeamPoints(Vec3 aimPoint) {
	return BeamFrom(ViewportCorner::Bot, 0.85f * VolumeLaser::SafeNearPlane(), 1, aimPoint);
}
} // namespace WeaponAiming
