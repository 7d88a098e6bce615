#pragma once

#include "maths/QuaternionD.h"
#include "maths/Vec3D.h"

// Turns the gyroscope's speeds into a rotation: smooth like the gyroscope, and as true as the rotation vector, to which
// it is drawn while the device turns.
namespace SensorFusion {
struct GyroData {
	QuaternionD gyroRotRaw;                   // the speeds added up, nothing else
	QuaternionD gyroRotFusion2DeviceAtt;      // the same, drawn to the rotation vector
	double rotationVelocityCurrentSample = 0; // rad/s
	double rotationVelocityOfAllSamples = 0;  // sum while a collect is worked through, then its mean
	int velocityCounter = 0;

	void SetOrientation(const QuaternionD& rotation);
	void ResetForNewSampling();
	void finishVel();
};

void start_Orientation();
void end_Orientation();
// The device turned by `velocity` (rad/s) for dT seconds.
void updateOrientation(GyroData& data, Vec3D velocity, double dT);
// Draws the fused rotation to the rotation vector's, the more the faster it turns; takes it over when both have been
// far apart for long.
void fusionWithDeviceRotationVector(GyroData& data, const QuaternionD& target);
// With the gyroscope's drift known, less correction is needed.
void SetForCalibratedValues();
}

namespace Sensor_RotVec {
// The rotation that a rotation-vector sample means.
QuaternionD calcAttitude(Vec3D rotationVector);
}
