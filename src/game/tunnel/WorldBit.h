#pragma once

#include "game/tunnel/BitSetup.h"
#include "maths/GameSpline.h"
#include "maths/TunnelSize.h"

class Lerper;
class RimGroupTransform;

// A piece of the tunnel: some metres of path with one cross-section and one look. Bits are made ahead of the player and
// dropped behind him. One that was dropped has no path until it is used again, so who still refers to it can tell.
class WorldBit : public Pooled<WorldBit> {
public:
	static WorldBit* NewWorldBit(BitSetup& bitSetup);

	CountedRef<BitSetup> bitSetup_Shared;
	float startMeters_Norm = 0, endMeters_Norm = 0; // as Lerper::gameMeter_Norm counts
	int bitGenerationIndex = 0;                     // counts all bits since the app's start
	TunnelSize bitDimensions;
	WorldBit *prevBit = nullptr, *nextBit = nullptr;
	GameSpline GamePath;

	bool IsValid() const { return !GamePath.IsEmpty(); }
	float LengthGameMeters() const { return GamePath.TotalLength(); }
	void GetPoint(float lerp, GameSplinePoint& point) const; // stays as it is without a path

	// What the bit's strips add to the brightness around the player; nothing from `maxDist` metres on.
	float CalcBrightess(float playerLerpPos, float maxDist, float distanceGamma) const;

	// The strips of light are swept anew in each frame. False when there is nothing of them to draw.
	bool PrepareRendering(const Lerper& player);
	void RenderRims(bool isAmbientBit);

	void recycle();

private:
	RimGroupTransform* myRimGroup = nullptr;
	Lerper* myTempLerper_recycle = nullptr;
};
