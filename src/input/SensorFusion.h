#pragma once

#include "math/QuaternionD.h"
#include "math/Vec3D.h"

// Integrates the gyroscope into a rotation, and corrects its drift by pulling it towards the rotation-vector sensor
// while the device turns.
namespace SensorFusion {
struct GyroData {
	QuaternionD gyroRotRaw;                   // integrated, uncorrected
	QuaternionD gyroRotFusion2DeviceAtt;      // integrated and corrected
	double rotationVelocityCurrentSample = 0; // rad/s
	double rotationVelocityOfAllSamples = 0;  // the sum during a collect, the mean after it
	int velocityCounter = 0;

	void SetOrientation(const QuaternionD& rotation);
	void ResetForNewSampling();
	void finishVel();
};

void start_Orientation();
void end_Orientation();
// The device turned by `velocity` (rad/s) for dT seconds.
void updateOrientation(GyroData& data, Vec3D velocity, double dT);
// Pulls the fused rotation towards `target`, harder the faster the device turns. Snaps to it after many samples with a
// large error.
void fusionWithDeviceRotationVector(GyroData& data, const QuaternionD& target);
// With the gyroscope's drift known, less correction is needed.
void SetForCalibratedValues();
} // namespace SensorFusion

namespace Sensor_RotVec {
// Converts a rotation-vector sample to an attitude in the game's axes.
QuaternionD calcAttitude(Vec3D rotationVector);
} // namespace Sensor_RotVec
