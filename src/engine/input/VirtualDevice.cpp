#include "engine/input/VirtualDevice.h"

#include "engine/input/MotionSource.h"

#include <cmath>

namespace {
// The angular velocity that turns a into b, about the device's own axes.
Vec3 AngularVelocity(Quat a, Quat b, float seconds) {
	const Quat turn = Inverse(a) * b;
	const Vec3 axis{turn.x, turn.y, turn.z};
	const float sine = Length(axis);
	if (sine == 0 || seconds <= 0) return {};
	const float angle = 2 * Atan2(sine, std::abs(turn.w));
	return axis * ((turn.w < 0 ? -angle : angle) / (sine * seconds));
}
} // namespace

VirtualDevice::Samples VirtualDevice::Measure(Quat rotation, float seconds) {
	constexpr Vec3 UP{0, 0, 9.81f}, NORTH_AND_DOWN{0, 22, -42};
	Samples samples;
	const bool isFirst = Same(last_, {0, 0, 0, 0});
	samples.gyroscope = bias_ + (isFirst ? Vec3{} : AngularVelocity(last_, rotation, seconds));
	last_ = rotation;

	const Quat toDevice = Inverse(rotation);
	samples.gravity = toDevice * UP;
	samples.magneticfield = toDevice * NORTH_AND_DOWN;
	samples.rotationvector = Vec3{rotation.x, rotation.y, rotation.z} * (rotation.w < 0 ? -1.0f : 1.0f);

	// Calibration recognizes a resting accelerometer by its slight noise, so the readings must never be identical.
	auto noise = [this] {
		noise_ = noise_ * 1664525u + 1013904223u;
		return (float(noise_ >> 8) / float(1 << 24) - 0.5f) * 0.008f;
	};
	const float x = noise(), y = noise(), z = noise();
	samples.accelerometer = samples.gravity + Vec3{x, y, z};
	return samples;
}

// This order keeps the axes independent for the steering: large pitch and yaw together cause no roll.
Quat HeldDevice(float yaw, float pitch, float roll) {
	constexpr Quat UPRIGHT{0.5f, 0.5f, -0.5f, 0.5f};
	return AngleAxis(pitch, {1, 0, 0}) * AngleAxis(-yaw, {0, 0, 1}) * AngleAxis(roll, {0, 1, 0}) * UPRIGHT;
}
