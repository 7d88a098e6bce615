#pragma once

#include "game/tunnel/Lerper.h"

#include <vector>

// The endless tunnel: a chain of bits, and the three cursors by which it lives. The far one runs ahead of the player
// and makes it grow; what the near one has left behind is dropped.
class World {
public:
	Lerper* NearLerper() const { return sortedLerpers.empty() ? nullptr : sortedLerpers[0]; }
	Lerper* PlayerLerper() const { return sortedLerpers.size() < 2 ? nullptr : sortedLerpers[1]; }
	Lerper* FarLerper() const { return sortedLerpers.empty() ? nullptr : sortedLerpers.back(); }
	bool IsReady() const { return sortedLerpers.size() > 2; }

	const std::vector<WorldBit*>& Bits() const { return worldBits_Recyclable; }
	WorldBit* LastWorldBit() const { return worldBits_Recyclable.empty() ? nullptr : worldBits_Recyclable.back(); }

	// Places a cursor `finalGameMeter` metres from the start of the bit in which `refered` stands; without that, on the
	// first bit. The tunnel grows as far as needed.
	Lerper& addLerper(float finalGameMeter, const Lerper* refered, Lerper::LerperType type);

	void insertBitToEnd(WorldBit& newBit); // moved and turned so that it continues the last one

	// Once a frame: drops bits, wakes what the level holds for the metres that the player reaches, and sweeps the
	// strips of light of the bits in sight.
	void ProcessAndRenderAllBits(float deltaTime);

	// Moves the whole chain so that its first bit starts at the origin; false when it does already. `bitMetersSkipped`
	// is the length of the bit that is first now.
	bool ReAlignSplinesAndLerpers2Origo(Vec3& newOffset, float& bitMetersSkipped);
	void MoveMeters(float offset);

	float CalcVisualBrightness(float maxDist) const;
	GameSplinePoint lastWorldFlyDirection() const; // where the last bit ends

private:
	void DropBitsBehind(WorldBit& first);
	void UpdateSkyboxBrightness(float deltaTime);

	std::vector<Lerper*> sortedLerpers;
	std::vector<WorldBit*> worldBits_Recyclable;
	std::vector<WorldBit*> needsRendering; // in this frame
	float initialFadeInTimer = 0;
};
