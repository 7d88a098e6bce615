// A pattern is the step callback of a level builder series: each time the series fires, it places a group of objects at
// the far end of the tunnel. Patterns keep no state. They draw from the seeded generators of the mode that owns the
// series, and a draw is made even if its result goes unused, so the order of draws defines a level and must not change.
#pragma once

#include "game/level/LevelCreator.h"
#include "math/random/RandomStates.h"

namespace Patterns {

using Creator = LevelCreator::Creator;
using EventType = LevelCreator::LevelStepper::EventType;
using Pattern = void (*)(EventType even, const Creator& me);

// The generators of the mode that owns the series.
RecyclableRandomStates& Generators(const Creator& me);

// The center of a random cell of a square grid over the tunnel's cross-section, in 0..1. Two draws: x, then y.
Vec2 RandomCell(const Creator& me, RandomGenerator generator, int cellsPerAxis);

} // namespace Patterns
