/*
 * Hands out pooled descriptions of tunnel bits: NewBitSetup() overwrites each field of a setup
 * from the pool, so nothing of its earlier use remains, and recycle() lets go of what it referred
 * to.
 */
#include "game/tunnel/BitSetup.h"

#include "game/rims/VisualSetup.h"
#include "game/tunnel/TurnSetup.h"

BitSetup::BitSetup() = default;
BitSetup::~BitSetup() = default;

CountedRef<BitSetup> BitSetup::NewBitSetup(std::shared_ptr<Logic_Base> owner, BitType type, TurnSetup* turn,
										   std::span<const CountedRef<VisualSetup>> visSetups) {
	BitSetup* setup = Pool().Get();
	setup->ownerLogic = std::move(owner);
	setup->bitType = type;
	setup->turnSetup_Shared = turn;
	setup->visualSetup_Shared.assign(visSetups.begin(), visSetups.end());
	return setup;
}

void BitSetup::recycle() {
	// bitType may stay, as NewBitSetup() sets it anew.
	ownerLogic = nullptr;
	turnSetup_Shared = nullptr;
	visualSetup_Shared.clear();
}
