#pragma once

#include "input/KalmanDegAngle.h"
#include "input/SensorFusion.h"
#include "persistence/GyroRate.h"

// Fetches the sensors' samples once per frame, dispatches them to the filters, and holds the device's orientation.
namespace SensorManager {
struct AvgSamples {
	QuaternionD S2_lastRotVecRot{0, 0, 0, 0}; // invalid until the first rotation-vector sample
	KalmanDegAngleVector S1_rawAcceleration_Kalman;
	SensorFusion::GyroData gyroRaw;
};

void Init();
void Quit();
bool Collect(); // true when there were events

AvgSamples* current(); // null before Init and after Quit
bool IsInitialized();
bool IsSensorsActive(); // all five sensors exist and run
void SetSensorsActive(bool active);
QuaternionD currentGameGyro(); // the device's orientation; requires IsInitialized()

// Maps between the configuration page's slider and the sampling rates that it offers.
int ConvertSliderUV2GyroRate(float slider);
float ConvertGyroRate2SliderUV(int rate);
} // namespace SensorManager

namespace Sensor_Acc {
double LastSpeedSqr(); // how much the device shook during the last collect
} // namespace Sensor_Acc
