// From the HUD's crosshairs to rays and points in the world.
#pragma once

#include "game/level/objects/LevelObjectBase.h"
#include "game/weapons/WeaponStats.h"

#include <optional>
#include <span>

namespace WeaponAiming {
// Closest first. All weapons share one buffer: a result is valid until the next query.
using Hits = std::span<const LevelObjectBase::TargetHitPoints>;

// The shootable objects that a segment crosses.
Hits HitsAlong(Vec3 from, Vec3 to);
// The shootable objects under the weapon's crosshair, within its reach.
Hits calcInfiniteRayHits(const WeaponStats& weapon);

// The world point under the weapon's crosshair, at the depth of `hit` or else at the weapon's far focus distance.
Vec3 calcShootingDirection(const WeaponStats& weapon, std::optional<Vec3> hit = {});

// Beams start at the edge of the screen and run part of the way towards the aim point.
struct Beam {
	Vec3 start, end;
};
std::array<Beam, 3> calc3BeamPoints(Vec3 aimPoint); // from both top corners and the bottom center
Beam calcMegaBlastBeamPoints(Vec3 aimPoint);        // from the bottom center
} // namespace WeaponAiming
