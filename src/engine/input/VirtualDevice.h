#pragma once

#include "engine/base/Math.h"

// The five motion sensors of a device that isn't there. Told how the device is held, they answer as real ones would:
// all from one rotation, in the units and directions of a phone.
class VirtualDevice {
public:
	struct Samples {
		Vec3 accelerometer, gravity; // m/s², pointing up
		Vec3 gyroscope;              // rad/s about the device's own axes
		Vec3 magneticfield;          // microtesla, pointing north and down
		Vec3 rotationvector;         // vector part of the rotation, whose scalar part is positive
	};

	// What a gyroscope reports at rest. Far too little to feel, yet drift calibration finds and stores it.
	static constexpr Vec3 FAINT_BIAS{1.2e-5f, -0.8e-5f, 1.0e-5f};

	explicit VirtualDevice(Vec3 gyroscopeBias = FAINT_BIAS) : bias_(gyroscopeBias) {}

	// The device turned to `rotation` in the last `seconds`.
	Samples Measure(Quat rotation, float seconds);

private:
	Vec3 bias_;
	Quat last_{0, 0, 0, 0}; // invalid until the first measuring
	uint32_t noise_ = 1;
};
