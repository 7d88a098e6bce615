// The bosses that close a stage. Each is the pattern of a 20 m series with one event and the event id "bossKilled" (see
// Logic_Base::StartBossSeries). The player is held in front of the boss until that event is finished.
#pragma once

#include "game/modes/patterns/Pattern.h"

namespace Patterns {

// No boss: the event is finished from the start, and the player flies through.
void onBoss_Goal(EventType even, const Creator& me);

// A bar with one to three turrets. Beaten when the turrets or the bar itself are destroyed.
void onBoss_Block1(EventType even, const Creator& me);
// The same with fixed values: a thin horizontal bar with three turrets.
void onBoss_test_level2(EventType even, const Creator& me);

// Six triangular doors that keep flipping over. They open when the last button on them is destroyed.
void onBoss_Door1(EventType even, const Creator& me);
void onTriangleBlastDoor(EventType even, const Creator& me); // the doors alone

// A honeycomb of 77 rolling plates with turrets on the central ones.
void onBoss_HexagonWall1(EventType even, const Creator& me);
void onHexagonWallArray(EventType even, const Creator& me); // the plates alone; works without an event id too

} // namespace Patterns
