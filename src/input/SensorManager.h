#pragma once

#include "input/KalmanDegAngle.h"
#include "input/SensorFusion.h"
#include "persistence/GyroRate.h"

// The sensors' hub: once a frame it fetches what they measured, hands each event to its sensor's handler, and knows how
// the device is turned.
namespace SensorManager {
struct AvgSamples {
	QuaternionD S2_lastRotVecRot{0, 0, 0, 0}; // invalid until the rotation vector has spoken
	KalmanDegAngleVector S1_rawAcceleration_Kalman;
	SensorFusion::GyroData gyroRaw;
};

void Init();
void Quit();
bool Collect(); // true when there were events

AvgSamples* current(); // none before Init and after Quit
bool IsInitialized();
bool IsSensorsActive(); // all five sensors exist and run
void SetSensorsActive(bool active);
QuaternionD currentGameGyro(); // how the device is turned; ask IsInitialized() first

// Maps between the configuration page's slider and the sampling rates that it offers.
int ConvertSliderUV2GyroRate(float slider);
float ConvertGyroRate2SliderUV(int rate);
}

namespace Sensor_Acc {
double LastSpeedSqr(); // how much the device shook during the last collect
}
