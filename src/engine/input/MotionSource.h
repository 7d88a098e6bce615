#pragma once

#include "engine/base/Math.h"

#include <string_view>

// Drives the rotation of the virtual device: the player's input, or a scripted path in tests.
class MotionSource {
public:
	virtual ~MotionSource() = default;

	// "accelerometer", "gravity", "gyroscope", "magneticfield", "rotationvector"
	virtual bool HasSensor(std::string_view) const { return true; }

	// Advances by `seconds` and returns the device's rotation in the world (x east, y north, z up). The device's own
	// x axis points to the top of the screen, as on a phone held in landscape with its top edge to the left.
	virtual Quat Turn(float seconds) = 0;
};

// The rotation of a device that is held upright and then turned right, up and clockwise by these angles in degrees.
Quat HeldDevice(float yaw, float pitch, float roll = 0);
