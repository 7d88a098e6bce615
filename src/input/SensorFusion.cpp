#include "input/SensorFusion.h"

#include "engine/base/PerApp.h"
#include "input/SensorManager.h"
#include "math/Lerpers.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr double STANDING_STILL_VELOCITY = 0.05, HEAVY_VELOCITY = 3.0; // rad/s

// Thresholds on the dot product of two quaternions: 1 = the same rotation.
constexpr double UNCONFORTABLE_DOT_THRESHOLD = 0.99995;
constexpr double HEAVY_DOT_ERROR_TO_PANIC = 0.85;
constexpr double PANIC_DOT_ERROR_COUNTDOWN_STARTING_POINT = 0.75;
constexpr int PANIC_FRAME_LENGTH = 20;

struct FusionState {
	double FUSION_SLERP_POWER = 0.15;
	int panicCounter = 0;
};
} // namespace

void SensorFusion::GyroData::SetOrientation(const QuaternionD& rotation) {
	gyroRotRaw = gyroRotFusion2DeviceAtt = rotation;
	ResetForNewSampling();
}

void SensorFusion::GyroData::ResetForNewSampling() {
	rotationVelocityCurrentSample = rotationVelocityOfAllSamples = 0;
	velocityCounter = 0;
}

void SensorFusion::GyroData::finishVel() {
	if (velocityCounter > 0) rotationVelocityOfAllSamples /= velocityCounter;
}

void SensorFusion::start_Orientation() { SensorManager::current()->gyroRaw.ResetForNewSampling(); }
void SensorFusion::end_Orientation() { SensorManager::current()->gyroRaw.finishVel(); }
void SensorFusion::SetForCalibratedValues() { PerApp<FusionState>().FUSION_SLERP_POWER = 0.05f; }

void SensorFusion::updateOrientation(GyroData& data, Vec3D velocity, double dT) {
	const double speed = Length(velocity);
	data.rotationVelocityCurrentSample = speed;
	data.rotationVelocityOfAllSamples += speed;
	data.velocityCounter++;
	if (speed == 0) return;

	// The device's axes are right-handed and the game's left-handed: mirror z and reverse the rotation.
	const double sine = std::sin(speed * dT / 2) / speed;
	const QuaternionD delta{-sine * velocity.x, -sine * velocity.y, sine * velocity.z, std::cos(speed * dT / 2)};
	data.gyroRotRaw = data.gyroRotRaw * delta;
	data.gyroRotFusion2DeviceAtt = data.gyroRotFusion2DeviceAtt * delta;
}

void SensorFusion::fusionWithDeviceRotationVector(GyroData& data, const QuaternionD& target) {
	FusionState& state = PerApp<FusionState>();
	QuaternionD& attitude = data.gyroRotFusion2DeviceAtt;
	const double velocity = data.rotationVelocityCurrentSample;
	const double dot = std::abs(QuaternionD::Dot(attitude, target));
	// An error between the two thresholds stays: a constant one is part of the calibrated pose, too, and cancels out.
	if (dot < HEAVY_DOT_ERROR_TO_PANIC) {
		if (dot < PANIC_DOT_ERROR_COUNTDOWN_STARTING_POINT) state.panicCounter++;
	} else {
		double power = state.FUSION_SLERP_POWER;
		if (velocity < STANDING_STILL_VELOCITY)
			power += Lerpers::LinearRemap(dot, UNCONFORTABLE_DOT_THRESHOLD, 1.0, 0.2, 0.0);
		attitude = QuaternionD::Slerp(attitude, target, velocity * power);
		state.panicCounter = 0;
	}
	if (state.panicCounter > PANIC_FRAME_LENGTH && velocity < HEAVY_VELOCITY) {
		attitude = target;
		state.panicCounter = 0;
	}
}

// Heading, pitch and roll of a camera looking out of the device's back.
QuaternionD Sensor_RotVec::calcAttitude(Vec3D v) {
	if (v == Vec3D()) return QuaternionD::identity;
	const double w = std::sqrt(std::max(0.0, 1 - SquaredLength(v)));
	const double xToUp = 2 * (v.x * v.z - v.y * w);
	const double yToUp = 2 * (v.y * v.z + v.x * w);
	const Vec3D z{2 * (v.x * v.z + v.y * w), 2 * (v.y * v.z - v.x * w), 1 - 2 * (v.x * v.x + v.y * v.y)};
	const double azimuth = std::atan2(-z.x, -z.y);
	const double pitch = std::asin(std::clamp(z.z, -1.0, 1.0));
	const double roll = std::atan2(-xToUp, yToUp);
	constexpr double DEGREES = 57.29578;
	return QuaternionD::Euler(pitch * DEGREES, azimuth * DEGREES, -roll * DEGREES);
}
