#pragma once

#include "game/tunnel/Lerper.h"

#include <vector>

// The endless tunnel: a chain of bits and the three lerpers that maintain it. The far lerper runs ahead of the player
// and makes the chain grow; bits behind the near lerper are dropped.
class World {
public:
	Lerper* NearLerper() const { return sortedLerpers.empty() ? nullptr : sortedLerpers[0]; }
	Lerper* PlayerLerper() const { return sortedLerpers.size() < 2 ? nullptr : sortedLerpers[1]; }
	Lerper* FarLerper() const { return sortedLerpers.empty() ? nullptr : sortedLerpers.back(); }
	bool IsReady() const { return sortedLerpers.size() > 2; }

	const std::vector<WorldBit*>& Bits() const { return worldBits_Recyclable; }
	WorldBit* LastWorldBit() const { return worldBits_Recyclable.empty() ? nullptr : worldBits_Recyclable.back(); }

	// Adds a lerper `finalGameMeter` meters past the start of `refered`'s bit, or on the first bit if `refered` is
	// null. The tunnel grows as far as needed.
	Lerper& addLerper(float finalGameMeter, const Lerper* refered, Lerper::LerperType type);

	void insertBitToEnd(WorldBit& newBit); // aligns it so that it continues the last bit

	// Per frame: drops old bits, steps the level builder, and rebuilds the rim meshes of the visible bits.
	void ProcessAndRenderAllBits(float deltaTime);

	// Translates the chain so that its first bit starts at the origin; returns false if it already does.
	// `bitMetersSkipped` receives the meter at which that bit starts. The caller subtracts it from all meters.
	bool ReAlignSplinesAndLerpers2Origo(Vec3& newOffset, float& bitMetersSkipped);
	void MoveMeters(float offset);

	float CalcVisualBrightness(float maxDist) const;
	GameSplinePoint lastWorldFlyDirection() const; // the end point of the last bit

private:
	void DropBitsBehind(WorldBit& first);
	void UpdateSkyboxBrightness(float deltaTime);

	std::vector<Lerper*> sortedLerpers;
	std::vector<WorldBit*> worldBits_Recyclable;
	std::vector<WorldBit*> needsRendering; // the bits that are visible this frame
	float initialFadeInTimer = 0;
};
