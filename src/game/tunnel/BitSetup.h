#pragma once

#include "core/containers/Recyclable.h"

#include <memory>
#include <span>
#include <vector>

class Logic_Base;
class TurnSetup;
class VisualSetup;

enum class BitType { Straight, Turn, Spline };

// A game mode's description of the next tunnel bit: its turn and its rims.
class BitSetup : public Pooled<BitSetup> {
public:
	BitSetup();
	~BitSetup() override;

	static CountedRef<BitSetup> NewBitSetup(std::shared_ptr<Logic_Base> owner, BitType type, TurnSetup* turn,
											std::span<const CountedRef<VisualSetup>> visSetups);

	std::shared_ptr<Logic_Base> ownerLogic; // consecutive bits of one owner form a series
	CountedRef<TurnSetup> turnSetup_Shared;
	std::vector<CountedRef<VisualSetup>> visualSetup_Shared;
	BitType bitType = BitType::Straight;

	void recycle(); // releases every reference
};
