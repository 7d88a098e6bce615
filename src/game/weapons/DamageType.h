#pragma once

// What caused damage to a level object or to the player.
enum class DamageType { NoneJustDamage, Laser, Projectile, Explosion, Electric, Collision, Collision_Laser };
