#pragma once

#include "game/tunnel/BitSetup.h"
#include "math/GameSpline.h"
#include "math/TunnelSize.h"

class Lerper;
class RimGroupTransform;

// A segment of the tunnel: a stretch of path with one cross-section and one set of rims. Bits are created ahead of the
// player and dropped behind. A dropped bit has an empty path until it is reused, so stale pointers can be detected with
// IsValid().
class WorldBit : public Pooled<WorldBit> {
public:
	static WorldBit* NewWorldBit(BitSetup& bitSetup);

	CountedRef<BitSetup> bitSetup_Shared;
	float startMeters_Norm = 0; // on the scale of Lerper::gameMeter_Norm
	float endMeters_Norm = 0;   // likewise
	int bitGenerationIndex = 0; // running number since the app started
	TunnelSize bitDimensions;
	WorldBit *prevBit = nullptr, *nextBit = nullptr;
	GameSpline GamePath;

	bool IsValid() const { return !GamePath.IsEmpty(); }
	float LengthGameMeters() const { return GamePath.TotalLength(); }
	void GetPoint(float lerp, GameSplinePoint& point) const; // leaves `point` unchanged if the bit was dropped

	// The contribution of this bit's rims to the brightness around the player; 0 from `maxDist` meters on.
	float CalcBrightess(float playerLerpPos, float maxDist, float distanceGamma) const;

	// Rim meshes are rebuilt every frame. Returns false if this bit has none to draw.
	bool PrepareRendering(const Lerper& player);
	void RenderRims(bool isAmbientBit);

	void recycle();

private:
	RimGroupTransform* myRimGroup = nullptr;
	Lerper* myTempLerper_recycle = nullptr;
};
