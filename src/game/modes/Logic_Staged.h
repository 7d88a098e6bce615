#pragma once

#include "game/modes/Logic_Playable.h"

// A mode in which one game is one stage of fixed length. It walks through the level states: obstacles while
// StillPlaying, then the boss (or a plain goal), and the game is won at the first bit after BossKilled.
class Logic_Staged : public Logic_Playable {
protected:
	// Called for every bit within the stage's length.
	virtual void levelGameCreator() = 0;
	// Called once, at the first bit beyond it; never in an endless level. Must start a boss series.
	virtual void StartBoss() = 0;

	// Calls whichever of the two is due for this bit.
	void AdvanceStage(int bitIndex);

	void onGameOnlyBitCreatorFrom1(int bitIndex) override; // chooses the turn, then advances the stage
	CountedRef<BitSetup> onRequestBit_Shared() override;
};
