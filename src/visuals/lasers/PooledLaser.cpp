/*
 * Hands out pooled lasers and recycles each on release, except while per-app state is being
 * dropped.
 */
#include "visuals/lasers/PooledLaser.h"

#include "engine/base/PerApp.h"
#include "visuals/lasers/VolumeLaser.h"

void ReturnLaserToPool::operator()(VolumeLaser* laser) const {
	if (!DroppingPerApp()) laser->Recycle();
}

PooledLaser TakeLaser(ColorSet color) { return PooledLaser(VolumeLaser::GetLaser(color)); }
