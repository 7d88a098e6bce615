// The state that all level objects share. Internal to this folder.
#pragma once

#include "game/level/objects/LevelObjectBase.h"

struct LevelObjectState {
	static LevelObjectState& Get() { return PerApp<LevelObjectState>(); }

	// The lists don't own the objects.
	std::vector<LevelObjectBase*> activeMoverItems;
	std::vector<LevelObjectBase*> justCreated; // waiting for their first tick
	RollerPool<LevelObjectBase*> storedLastCreatedObjects{30};

	int CurrentCreationCounter = 1;
	int CurrentStructureCreationID = 0;
	Vec3 HACK_LastKnownExplosionWorldPos;
	bool HACK_DestroyBOSSOnFinish = false;

	// Scratch lists that keep their capacity, so that queries don't allocate.
	std::vector<LevelObjectBase*> aliveStructure, lastCreatedStructure;

	LevelObjectState() {
		activeMoverItems.reserve(100);
		justCreated.reserve(100);
		aliveStructure.reserve(10);
	}
};
