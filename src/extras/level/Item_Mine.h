#pragma once

#include "game/level/objects/LevelObjectBase.h"

// A harmless mine that no level places. It has no locator and is not on the active list, so it doesn't move, follow
// origin shifts or expire by itself: attach it to a root object, or else place and recycle it by hand.
class Item_Mine : public Pooled<Item_Mine, LevelObjectBase> {
public:
	// Its mesh starts at the far end of the tunnel.
	static Item_Mine& CreateMine();
};
