#pragma once

#include "engine/base/Math.h"

// Simulates a phone's five motion sensors. All samples are derived from one rotation, so they agree with each other,
// and they use a phone's units and axes.
class VirtualDevice {
public:
	struct Samples {
		Vec3 accelerometer, gravity; // m/s², pointing up
		Vec3 gyroscope;              // rad/s about the device's own axes
		Vec3 magneticfield;          // microtesla, pointing north and down
		Vec3 rotationvector;         // vector part of the rotation, whose scalar part is positive
	};

	// The gyroscope's reading at rest: too small to notice, but enough for the drift calibration to find and store.
	static constexpr Vec3 FAINT_BIAS{1.2e-5f, -0.8e-5f, 1.0e-5f};

	explicit VirtualDevice(Vec3 gyroscopeBias = FAINT_BIAS) : bias_(gyroscopeBias) {}

	// Samples the sensors after the device has turned to `rotation` during the last `seconds`.
	Samples Measure(Quat rotation, float seconds);

private:
	Vec3 bias_;
	Quat last_{0, 0, 0, 0}; // invalid until the first sample
	uint32_t noise_ = 1;
};
