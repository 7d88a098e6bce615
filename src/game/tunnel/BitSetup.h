#pragma once

#include "core/containers/Recyclable.h"

#include <memory>
#include <span>
#include <vector>

class Logic_Base;
class TurnSetup;
class VisualSetup;

enum class BitType { Straight, Turn, Spline };

// What a game mode asks for when the tunnel needs its next bit: how it bends and how it looks.
class BitSetup : public Pooled<BitSetup> {
public:
	BitSetup();
	~BitSetup() override;

	static CountedRef<BitSetup> NewBitSetup(std::shared_ptr<Logic_Base> owner, BitType type, TurnSetup* turn,
											std::span<const CountedRef<VisualSetup>> visSetups);

	std::shared_ptr<Logic_Base> ownerLogic; // bits of one mode are a series
	CountedRef<TurnSetup> turnSetup_Shared;
	std::vector<CountedRef<VisualSetup>> visualSetup_Shared;
	BitType bitType = BitType::Straight;

	void recycle(); // lets go of all that it refers to
};
