#pragma once

#include "game/modes/Logic_Base.h"

// The base of the modes that a level can name: what they share in laying out obstacles and coloring their rims.
class Logic_Playable : public Logic_Base {
protected:
	using Creator = LevelCreator::Creator;

	void onBeforeFirstBit() override;
	void processEvent(Lerper& eventLerper, Lerper::LerperEvent eve, WorldBit& bit) override;

	// --- Obstacles. They come in groups that are `rhythmBase` bits long.
	double GroupLength() const;
	// How many obstacles fit into a group if they are to arrive `spacingSeconds` apart: at least two.
	int ObstacleCount(float speed, float spacingSeconds) const;

	// `count` events spread over one group. `shift` delays them by a fraction of a step, to interleave several series.
	Creator NewSeries(int count, float shift = 0);
	void StartSeries(Patterns::Pattern pattern, int count, float shift = 0);
	// Each event places an item with `percent` probability.
	void StartItemSeries(Creator::BonusGroup group, int percent, int count, float shift = 0);
	// Both item streams start with the same seed. Side by side, the draw that lets an item appear would also decide how
	// high it or the one before it lies. Call this when the mode starts to give the positions a sequence of their own.
	void SeparateItemStreams();
	// In both, `difficulty01` raises the probability that the series moves instead of standing still.
	void createStaticOrMovingWalls(float difficulty01, int count, float shift);
	void createLaserPorts(float difficulty01, int count, float shift);

	// --- Rims
	// The levels' standard look: thin rims along the four corners.
	void CreateCornerRims(Reserver& reserver, TunnelGFX::Config config);
};
