#pragma once

#include "engine/base/Math.h"

// Tracks the rotation of a pad that has a gyroscope and an accelerometer. Gravity corrects pitch and roll; yaw comes
// from the gyroscope alone, whose bias is estimated while the pad is held calmly or lies on a table.
class PadMotion {
public:
	// Takes one sample in the pad's axes: x right, y up out of its face, z towards the player.
	// Returns the rotation since the last one, in degrees to the right, up and clockwise.
	Vec3 Integrate(Vec3 radiansPerSecond, Vec3 acceleration, float seconds);

private:
	void EstimateBias(Vec3 radiansPerSecond, float seconds);
	Vec3 Tilt() const; // pitch in y, roll in z, in degrees

	Vec3 up_; // zero until the first sample

	Vec3 bias_;
	float biasSeconds_ = 0; // how long it has been measured
	Vec3 turn_;             // in the current moment, in radians
	float turnSeconds_ = 0;
	Vec3 lastMeanRate_; // of the moment before
	int calmMoments_ = 0;
};
