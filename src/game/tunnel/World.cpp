/*
 * Maintains the chain of tunnel bits and the lerpers that travel along it. addLerper and
 * insertBitToEnd extend the chain, while ProcessAndRenderAllBits drops what lies behind the near
 * lerper, then updates the level, the sky and the rims. Positions and meters are shifted back in
 * two steps: ReAlignSplinesAndLerpers2Origo moves the paths, and MoveMeters must follow with the
 * negated skipped meters.
 */
#include "game/tunnel/World.h"

#include "game/level/LevelCreator.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/WorldBit.h"
#include "math/ZELMathf.h"
#include "visuals/world/SkyboxCreator.h"

Lerper& World::addLerper(float finalGameMeter, const Lerper* refered, Lerper::LerperType type) {
	Lerper& lerper = *Lerper::NewAutoAligned(type);
	if (refered) {
		refered->CopyTo(lerper);
		float rest = finalGameMeter;
		// Whole bits are skipped first, and only the remainder is stepped. With bits of 25 meters,
		// a distance of 30 ends 5 meters into the second bit.
		while (rest >= lerper.currentBit->LengthGameMeters()) {
			if (!lerper.currentBit->nextBit) TunnelManager::CreateAndAddNewBit();
			if (!lerper.currentBit->nextBit) break; // the bit limit was reached
			rest -= lerper.currentBit->LengthGameMeters();
			lerper.SetupTo(*lerper.currentBit->nextBit);
			lerper.gameMeter_Norm = lerper.currentBit->startMeters_Norm;
		}
		lerper.evaluateMe();
		// Use small steps: the spline parameter is not proportional to arc length.
		for (; rest > 0; rest -= 0.1f) lerper.StepAndCreateMore(std::min(rest, 0.1f));
	}
	// The accessors go by index, so the near lerper must be added first, then the player's, then
	// the far one.
	sortedLerpers.push_back(&lerper);
	return lerper;
}

void World::insertBitToEnd(WorldBit& newBit) {
	if (WorldBit* last = LastWorldBit()) {
		newBit.prevBit = last;
		last->nextBit = &newBit;
		// Meters run on without a gap: after a bit that ends at 50, a bit of 25 meters covers 50
		// to 75. The very first bit starts at 0.
		newBit.startMeters_Norm = last->endMeters_Norm;
		GameSplinePoint end;
		last->GetPoint(1, end);
		newBit.GamePath.AlignPath(end.pos, end.rot());
		newBit.GamePath.ContinueRoll(last->GamePath);
	}
	newBit.endMeters_Norm = newBit.startMeters_Norm + newBit.LengthGameMeters();
	worldBits_Recyclable.push_back(&newBit);
}

void World::DropBitsBehind(WorldBit& first) {
	const auto kept = std::find(worldBits_Recyclable.begin(), worldBits_Recyclable.end(), &first);
	if (kept == worldBits_Recyclable.end()) return;
	// Cut the link before recycling, or the oldest kept bit would point to one that is back in the
	// pool.
	first.prevBit = nullptr;
	std::for_each(worldBits_Recyclable.begin(), kept, [](WorldBit* bit) { bit->Recycle(); });
	worldBits_Recyclable.erase(worldBits_Recyclable.begin(), kept);
}

void World::ProcessAndRenderAllBits(float deltaTime) {
	// Dropping comes first, so that the render list below cannot pick up a recycled bit.
	DropBitsBehind(*NearLerper()->currentBit);

	needsRendering.clear();
	for (WorldBit* bit : worldBits_Recyclable)
		if (bit->PrepareRendering(*PlayerLerper())) needsRendering.push_back(bit);

	LevelCreator::WorldUpdateTickAllCreators();
	UpdateSkyboxBrightness(deltaTime);

	// Level objects take their ambient color from the rims of the bit 30 meters ahead.
	const double ambientPoint = PlayerLerper()->ExactMeter() + 30;
	// The range is half open, so a point on the border between two bits belongs to the later one
	// only.
	for (WorldBit* bit : needsRendering)
		bit->RenderRims(bit->startMeters_Norm <= ambientPoint && ambientPoint < bit->endMeters_Norm);
}

float World::CalcVisualBrightness(float maxDist) const {
	float sum = 0;
	for (const WorldBit* bit : worldBits_Recyclable) {
		// Fade out the oldest bit before it is dropped, or the sky brightness would pop.
		const float left = Clamp01((bit->endMeters_Norm - NearLerper()->gameMeter_Norm) / bit->LengthGameMeters());
		// For a bit from 0 to 25 with the near lerper at meter 20, `left` is 0.2.
		sum += left * bit->CalcBrightess(PlayerLerper()->gameMeter_Norm, maxDist, 1.4f);
	}
	return sum;
}

GameSplinePoint World::lastWorldFlyDirection() const {
	GameSplinePoint end;
	if (const WorldBit* last = LastWorldBit()) last->GetPoint(1, end);
	return end;
}

// The brighter the tunnel around the player, the darker the sky. It stays black for the first two seconds.
void World::UpdateSkyboxBrightness(float deltaTime) {
	// From a brightness sum of about 3.45 on, the product reaches 1 and the sky is fully dark.
	const float tunnelLight = ZELMathf::Gamma(Clamp01(0.29f * CalcVisualBrightness(80)), 0.8f);
	const bool fadesIn = initialFadeInTimer < 2;
	if (fadesIn) initialFadeInTimer += deltaTime;
	SkyboxCreator::SetSkyboxBrightness(fadesIn ? 0 : 1 - tunnelLight);
}

bool World::ReAlignSplinesAndLerpers2Origo(Vec3& newOffset, float& bitMetersSkipped) {
	bitMetersSkipped = 0;
	newOffset = {};
	GameSplinePoint start;
	// Needs at least one bit in the chain.
	worldBits_Recyclable.front()->GetPoint(0, start);
	if (Near(start.pos, {})) return false;
	newOffset = -start.pos;
	// The meters of the bits are still unshifted here; the caller needs this value to move the
	// lerpers as well.
	bitMetersSkipped = worldBits_Recyclable.front()->startMeters_Norm;
	for (WorldBit* bit : worldBits_Recyclable) bit->GamePath.Translate(newOffset);
	return true;
}

void World::MoveMeters(float offset) {
	for (WorldBit* bit : worldBits_Recyclable) {
		bit->startMeters_Norm += offset;
		bit->endMeters_Norm += offset;
	}
}
