// Patterns that place moving triangular walls.
#pragma once

#include "game/modes/patterns/Pattern.h"

namespace Patterns {

// Teeth across the whole tunnel: three pairs of triangles that open and shut as the player approaches. Each pair has
// its own phase and its own kind of hole.
void onTriangleWallStrip(EventType even, const Creator& me);
// A triangle on the floor or the ceiling that flips over once as the player approaches. Two in three carry a turret.
void onTriangleLooper_WithTurret(EventType even, const Creator& me);

} // namespace Patterns
