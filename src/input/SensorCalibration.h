#pragma once

#include "math/Vec3D.h"

#include <vector>

// Measures the sensors' bias at rest and subtracts it from every sample. Also tells whether the device is held still.
namespace SensorCalibration {
enum class StableMode { ForCalibration, ForGameStart };

// Measures gyroscope drift over six phases of 170 samples at rest. Any movement restarts it.
class GyroSensorCalibration {
public:
	void Process(Vec3D sample);
	void restart();
	void stop() { calibrationActive = false; }
	void RestoreFromSave(float quality, Vec3 drift);
	void forceReset2Defaults();
	bool IsCalibrating() const { return calibrationActive; }
	bool IsDone() const { return !calibrationActive && isCalibrated; }
	Vec3D LastCompensation() const { return lastDriftCompensation; }

private:
	void useCalibration();

	bool calibrationActive = false, isCalibrated = false;
	std::vector<Vec3D> curDriftSum, summedDriftPhases; // samples of this phase, means of the finished ones
	float lastDriftQuality = 0;
	Vec3D lastDriftCompensation;
};

// Measures the accelerometer's mean change between samples, from start-up until it has 200 plausible samples.
class AccSensorCalibration {
public:
	void Process(Vec3D sample);
	Vec3D LastCompensation() const { return lastCalibOffset; }

private:
	void restart();
	void useCalibration();

	int sampleCounter = 0;
	bool calibrationActive = true;
	Vec3D diffSamples, prevSample, lastCalibOffset;
};

Vec3D DriftCompensation(Vec3D gyro);
Vec3D AccelerometerCompensation(Vec3D acc);
bool IsDeviceStable(StableMode mode);
void RestoreCalibration(float quality, Vec3 drift); // as stored by the last calibration; ignored when implausible

void DriftRestart();
void DriftStop();
void Force2Defaults();
bool IsCalibrating();
bool IsCalibrationReady();
} // namespace SensorCalibration
using SensorCalibration::StableMode;
