#pragma once

#include "engine/base/Math.h"

// The marks that the display puts on things in the world. It shows none yet.
class HUDController {
public:
	static void Realign2World(Vec3) {}
};
