#pragma once

// Bit mask of what can damage a kind of level object.
enum class DamageMode {
	Projectile = 0,
	DirectShot = 1, // weapon rays and bullets
	CollidePlayer = 2,
	ShockDamage = 4, // explosions
	CollideOthers = 8,
	GroupedCollision = 16,

	Default = DirectShot | CollidePlayer | ShockDamage,
	Preset_Turret = Default,
	Preset_Wall = Default | GroupedCollision,
	Preset_Bonus = CollidePlayer
};
