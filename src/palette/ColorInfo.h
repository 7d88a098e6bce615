#pragma once

#include "palette/ColorSet.h"

// The color sets that harmonize with one set, on a hand-tuned color wheel.
struct ColorInfo {
	ColorSet me, opposite, neighborLeft, neighborRight, triadLeft, triadRight;

	// Both use the current mode's seeded random streams.
	ColorSet RandomNeighbor() const;
	ColorSet RandomTriad() const;
};
