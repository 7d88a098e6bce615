#pragma once

#include "engine/base/Math.h"

// The shots of enemies. Nobody shoots yet.
class Projectiles {
public:
	static void ReAlign2WorldOrigo(Vec3) {}
};
