#pragma once

#include "palette/ColorSet.h"

// What goes with a colour set, on a colour wheel that was arranged by eye.
struct ColorInfo {
	ColorSet me, opposite, neighborLeft, neighborRight, triadLeft, triadRight;

	// Drawn from the seeded streams of the logic that builds the tunnel.
	ColorSet RandomNeighbor() const;
	ColorSet RandomTriad() const;
};
