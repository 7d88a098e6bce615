#pragma once

#include "engine/base/Math.h"

// Beams of light through the tunnel's air. There are none yet.
class VolumeLaser {
public:
	static void Realign2World(Vec3) {}
};
