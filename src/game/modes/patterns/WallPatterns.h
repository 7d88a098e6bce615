// Patterns that place walls and rollers.
#pragma once

#include "game/modes/patterns/Pattern.h"

namespace Patterns {

// A random width in whole meters for a bar across the tunnel; the maximum grows with the wall difficulty.
float calcNiceWallWidth(bool vertOrHorizMovement, const Creator& me);

// A fixed bar, at least 4 m wide. The bars of a series progress from one side of the tunnel to the other.
void onWall_SimpleSquare_Lerp(EventType even, const Creator& me);
// The same pattern. The modes still draw a choice between the two.
void onWall_SimpleSquare_LerpInv(EventType even, const Creator& me);
// A bar that slides from side to side. At low difficulty some are skipped.
void onWall_SimpleSquare_PingPong(EventType even, const Creator& me);
// A fixed bar at one of five positions.
void onRandomWall(EventType even, const Creator& me);

// A spinning plate.
void onWall_RollerPlate(EventType even, const Creator& me);
// A bar, or a block, that flips as the player approaches and carries up to TurretMaxCount turrets.
void onWall_BarRoller_WithTurrets(EventType even, const Creator& me);
void onWall_RollerBlock_WithTurrets(EventType even, const Creator& me);

} // namespace Patterns
