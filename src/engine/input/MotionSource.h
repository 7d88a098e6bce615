#pragma once

#include "engine/base/Math.h"

#include <string_view>

// What turns the device: a hand on mouse, keys or pad, or a scripted path.
class MotionSource {
public:
	virtual ~MotionSource() = default;

	// "accelerometer", "gravity", "gyroscope", "magneticfield", "rotationvector"
	virtual bool HasSensor(std::string_view) const { return true; }

	// The device's rotation in the world after `seconds` more: x east, y north, z up; the device's own x points up
	// the upright screen, as on a phone that is held sideways with its head to the left.
	virtual Quat Turn(float seconds) = 0;
};

// A device held upright in both hands, turned to the right, up, and clockwise by so many degrees.
Quat HeldDevice(float yaw, float pitch, float roll = 0);
