// The weapons that hit at once: laser, particle beam and blast.
#pragma once

#include "game/weapons/PlayerWeapon.h"
#include "visuals/lasers/PooledLaser.h"

#include <optional>

// Fires a short burst along the aiming ray whenever it is recharged and its button is held. A burst has one damage
// budget, which it spends on whatever the ray meets while the beam is on.
class BeamWeapon : public PlayerWeapon {
public:
	using PlayerWeapon::PlayerWeapon;

	bool IsFiring() const { return isFiring; }
	int CurrentDamagePowerLeft() const { return damagePowerLeft; }

	void onReset() override;
	void onTick(float gameTick) override;

protected:
	virtual void ShowBeam() = 0; // plays the sound too
	virtual void PlaceBeam(std::optional<Vec3> nearestHit) = 0;
	virtual void HideBeam() = 0;

private:
	void StartBurst();
	void EndBurst();
	std::optional<Vec3> DealDamageAlongRay(); // returns the nearest hit

	bool isFiring = false;
	int damagePowerLeft = 0;
};

// Three red beams that converge on the first object under the crosshair.
class PlayerWeapon_Laser : public BeamWeapon {
public:
	using BeamWeapon::BeamWeapon;

private:
	void ShowBeam() override;
	void PlaceBeam(std::optional<Vec3> nearestHit) override;
	void HideBeam() override { volumeLasersActive = {}; }

	std::array<PooledLaser, 3> volumeLasersActive;
};

// Three dotted lines, drawn by the HUD. Its damage passes through the objects that it destroys.
class PlayerWeapon_ParticleBeam : public BeamWeapon {
public:
	using BeamWeapon::BeamWeapon;

private:
	void ShowBeam() override;
	void PlaceBeam(std::optional<Vec3> nearestHit) override;
	void HideBeam() override;
};

// One wide beam straight ahead that explodes at the first object it meets.
class PlayerWeapon_Blast : public BeamWeapon {
public:
	using BeamWeapon::BeamWeapon;

private:
	void ShowBeam() override;
	void PlaceBeam(std::optional<Vec3> nearestHit) override;
	void HideBeam() override { volumeBeam.reset(); }

	PooledLaser volumeBeam;
};
