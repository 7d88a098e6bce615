#pragma once

// The kind of damage that a level object or the player takes.
enum class DamageType { NoneJustDamage, Laser, Projectile, Explosion, Electric, Collision, Collision_Laser };
