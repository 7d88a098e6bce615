// Patterns that close the tunnel with triangular doors. Each door keeps flipping over and has a button on one face.
#pragma once

#include "game/modes/patterns/Pattern.h"

namespace Patterns {

// A row of six doors as tall as the tunnel. Each slides up or down when its own button is destroyed.
void onTriangleDoor(EventType even, const Creator& me);
// Six doors in a hexagon around the tunnel's center. They slide outwards when the last button is destroyed, and hurt
// the player only once between them.
void onTriangleHexagonDoor(EventType even, const Creator& me);

} // namespace Patterns
