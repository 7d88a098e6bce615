#pragma once

#include "engine/base/Math.h"

// What flies or stands in the tunnel besides the player. There is nothing yet.
class LevelObjectBase {
public:
	static void ReAlignAll2World(Vec3) {}
};
