/*
 * Manages the life of a tunnel bit, from the pool through its rim rendering and back. World calls
 * PrepareRendering on its bits each frame, and RenderRims only on those that returned true,
 * because it uses the rim group and lerper set up there.
 */
#include "game/tunnel/WorldBit.h"

#include "game/rims/RimGroup.h"
#include "game/rims/VisualSetup.h"
#include "game/tunnel/Lerper.h"
#include "game/tunnel/TunnelManager.h"
#include "math/ZELMathf.h"

namespace {
struct BitCounter {
	int created = 0;
};
} // namespace

WorldBit* WorldBit::NewWorldBit(BitSetup& bitSetup) {
	WorldBit* bit = Pool().Get();
	bit->bitSetup_Shared = &bitSetup;
	bit->startMeters_Norm = bit->endMeters_Norm = 0;
	// Counts on when a pooled bit is reused, so a reused bit gets a new number.
	bit->bitGenerationIndex = PerApp<BitCounter>().created++;
	return bit;
}

void WorldBit::recycle() {
	// Both helpers are created on first rendering, so a bit that was never prepared has none to
	// give back.
	if (myRimGroup) RimGroupTransform::ReleaseRimGroup(*myRimGroup);
	myRimGroup = nullptr;
	if (myTempLerper_recycle) myTempLerper_recycle->Recycle();
	myTempLerper_recycle = nullptr;
	GamePath.Clear();
	bitSetup_Shared = nullptr;
	prevBit = nextBit = nullptr;
}

void WorldBit::GetPoint(float lerp, GameSplinePoint& point) const {
	if (IsValid()) GamePath.Evaluate(lerp, point);
}

float WorldBit::CalcBrightess(float playerLerpPos, float maxDist, float distanceGamma) const {
	// Measured from the middle of the bit: for one from 50 to 100 and a player at 35, the distance
	// is 40, and a `maxDist` of 80 gives 0.5 before gamma.
	const float distance = std::abs((startMeters_Norm + endMeters_Norm) / 2 - playerLerpPos);
	const float nearness = ZELMathf::Gamma(1 - Clamp01(distance / maxDist), distanceGamma);
	if (nearness <= 0) return 0;
	float sum = 0;
	for (const VisualSetup* visual : bitSetup_Shared->visualSetup_Shared) sum += visual->CalcBrightness();
	return nearness * sum;
}

bool WorldBit::PrepareRendering(const Lerper& player) {
	if (!myRimGroup) {
		myRimGroup = &RimGroupTransform::GetRimGroup(TunnelManager::instance()->RootRims());
		myRimGroup->SetupNewGroup(*bitSetup_Shared);
	}
	if (!myTempLerper_recycle) myTempLerper_recycle = Lerper::NewTempLerper(Lerper::LerperType::Render);
	myTempLerper_recycle->SetupTo(*this);
	if (player.currentBit == this) player.CopyTo(*myTempLerper_recycle); // the player's bit is drawn from the player on
	// The player has passed this bit, so its meshes are hidden, not left standing from the last
	// frame.
	if (player.IsFutureOf(*myTempLerper_recycle)) {
		myRimGroup->HideMeshes();
		return false;
	}
	return myRimGroup->CheckVisibilities();
}

void WorldBit::RenderRims(bool isAmbientBit) { myRimGroup->RenderAllInGroup_T(*myTempLerper_recycle, isAmbientBit); }
