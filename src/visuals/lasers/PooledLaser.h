#pragma once

#include "palette/ColorSet.h"

#include <memory>

class VolumeLaser;

struct ReturnLaserToPool {
	void operator()(VolumeLaser* laser) const;
};

// A volume laser that goes back to its pool when its owner lets go of it.
using PooledLaser = std::unique_ptr<VolumeLaser, ReturnLaserToPool>;

PooledLaser TakeLaser(ColorSet color);
