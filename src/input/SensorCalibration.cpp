#include "input/SensorCalibration.h"

#include "engine/base/PerApp.h"
#include "input/SensorFusion.h"
#include "input/SensorManager.h"
#include "persistence/ConfigPersistent.h"

#include <algorithm>
#include <numeric>

namespace {
constexpr double Stable_Gyro_Velocity = 0.2;      // rad/s
constexpr double Stable_Gyro_Velocity_Game = 7.0; // rad/s
constexpr double Stable_Acceleration_Threshold_Sqr = 2.5e-05;
constexpr double Stable_Acceleration_Game_Sqr = 0.0016;
constexpr double DRIFT_ERROR_MAX = 0.04;

constexpr int SUMMED_SAMPLES_PER_PHASE = 170;
constexpr int HEAD_TAIL_CROP_AMOUNT = 10;
constexpr int PHASE_COUNT = 6;
constexpr int minSampleCountForCalibration = 60;
constexpr int maxSampleCountForCalibration = 200;

struct Calibrations {
	SensorCalibration::GyroSensorCalibration gyro;
	SensorCalibration::AccSensorCalibration acc;
};
SensorCalibration::GyroSensorCalibration& Gyro() { return PerApp<Calibrations>().gyro; }

bool ExceedsDriftLimit(Vec3D v) { return std::max({std::abs(v.x), std::abs(v.y), std::abs(v.z)}) > DRIFT_ERROR_MAX; }
} // namespace

namespace SensorCalibration {
void GyroSensorCalibration::Process(Vec3D sample) {
	if (!calibrationActive) return;
	if (!IsDeviceStable(StableMode::ForCalibration)) return restart();
	curDriftSum.push_back(sample);
	if (int(curDriftSum.size()) < SUMMED_SAMPLES_PER_PHASE) return;

	const Vec3D sum = std::accumulate(curDriftSum.begin() + HEAD_TAIL_CROP_AMOUNT,
									  curDriftSum.end() - HEAD_TAIL_CROP_AMOUNT, Vec3D());
	summedDriftPhases.push_back(sum / (SUMMED_SAMPLES_PER_PHASE - 2 * HEAD_TAIL_CROP_AMOUNT));
	curDriftSum.clear();
	useCalibration();
	if (int(summedDriftPhases.size()) < PHASE_COUNT) return;
	SensorFusion::SetForCalibratedValues();
	calibrationActive = false;
	isCalibrated = true;
}

// The estimate is already applied and saved one phase before the end.
void GyroSensorCalibration::useCalibration() {
	if (int(summedDriftPhases.size()) < PHASE_COUNT - 1) return;
	const Vec3D mean =
		std::accumulate(summedDriftPhases.begin(), summedDriftPhases.end(), Vec3D()) / double(summedDriftPhases.size());
	if (ExceedsDriftLimit(mean)) return restart();
	lastDriftCompensation = mean;
	ConfigPersistent::Saved().SetGyroDrift(1, Vec3(mean));
	SensorFusion::SetForCalibratedValues();
}

void GyroSensorCalibration::restart() {
	calibrationActive = true;
	isCalibrated = false;
	curDriftSum.clear();
	summedDriftPhases.clear();
}

void GyroSensorCalibration::RestoreFromSave(float quality, Vec3 drift) {
	constexpr float NO_DRIFT_SQR = 9.999999e-11f;
	constexpr double MAX_DRIFT = 0.4;
	if (quality == 0 || SquaredLength(drift) < NO_DRIFT_SQR || Length(drift) > MAX_DRIFT) return;
	lastDriftQuality = quality;
	lastDriftCompensation = Vec3D(drift);
	calibrationActive = false;
	isCalibrated = true;
	SensorFusion::SetForCalibratedValues();
}

void GyroSensorCalibration::forceReset2Defaults() {
	calibrationActive = isCalibrated = false;
	lastDriftQuality = 0;
	lastDriftCompensation = {};
}

void AccSensorCalibration::Process(Vec3D sample) {
	constexpr double MAX_CHANGE = 0.17;
	if (!calibrationActive || sample == Vec3D()) return;
	const Vec3D change = prevSample - sample;
	prevSample = sample;
	if (change == Vec3D() || Length(change) > MAX_CHANGE) return;
	diffSamples += change;
	sampleCounter++;
	if (sampleCounter >= maxSampleCountForCalibration) calibrationActive = false;
	if (sampleCounter == minSampleCountForCalibration || !calibrationActive) useCalibration();
}

void AccSensorCalibration::restart() {
	sampleCounter = 0;
	calibrationActive = true;
	diffSamples = {};
}

void AccSensorCalibration::useCalibration() {
	const Vec3D mean = diffSamples / sampleCounter;
	if (ExceedsDriftLimit(mean))
		restart();
	else
		lastCalibOffset = mean;
}

Vec3D DriftCompensation(Vec3D gyro) {
	Gyro().Process(gyro);
	return gyro - Gyro().LastCompensation();
}

Vec3D AccelerometerCompensation(Vec3D acc) {
	AccSensorCalibration& calibration = PerApp<Calibrations>().acc;
	calibration.Process(acc);
	return acc - calibration.LastCompensation();
}

bool IsDeviceStable(StableMode mode) {
	if (!SensorManager::IsInitialized()) return true;
	const double turning = SensorManager::current()->gyroRaw.rotationVelocityOfAllSamples;
	const double shaking = Sensor_Acc::LastSpeedSqr();
	return mode == StableMode::ForGameStart
			   ? turning < Stable_Gyro_Velocity_Game && shaking < Stable_Acceleration_Game_Sqr
			   : turning < Stable_Gyro_Velocity && shaking < Stable_Acceleration_Threshold_Sqr;
}

void RestoreCalibration(float quality, Vec3 drift) { Gyro().RestoreFromSave(quality, drift); }
void DriftRestart() { Gyro().restart(); }
void DriftStop() { Gyro().stop(); }
void Force2Defaults() { Gyro().forceReset2Defaults(); }
bool IsCalibrating() { return Gyro().IsCalibrating(); }
bool IsCalibrationReady() { return Gyro().IsDone(); }
} // namespace SensorCalibration
