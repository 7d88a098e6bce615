#pragma once

#include "engine/base/Math.h"

// How a pad with a gyroscope and an accelerometer is being turned. Gravity keeps its tilt true; its heading is all the
// gyroscope's, whose own drift is learnt whenever the pad lies still.
class PadMotion {
public:
	// One sample, in the pad's axes: x right, y up out of its face, z to the player.
	// Returns how far it turned, in degrees to the right, up and clockwise.
	Vec3 Feel(Vec3 radiansPerSecond, Vec3 acceleration, float seconds);

private:
	Vec3 Tilt() const; // pitch in y, roll in z, degrees

	Vec3 up_{0, 0, 0}; // unknown until the first sample
	Vec3 drift_;
	float stillSeconds_ = 0;
};
