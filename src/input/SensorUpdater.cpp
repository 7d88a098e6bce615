#include "input/SensorUpdater.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "input/SensorCalibration.h"
#include "input/SensorManager.h"
#include "persistence/ConfigPersistent.h"

DESCRIBE(SensorUpdater, (), ())

namespace {
struct Orientation {
	bool isInitialized = false;
	QuaternionD calibratedRotation;
};
QuaternionD& Calibrated() { return PerApp<Orientation>().calibratedRotation; }
}

void SensorUpdater::OnStart() {
	const ConfigPersistentData& saved = ConfigPersistent::Saved();
	SensorCalibration::RestoreCalibration(saved.GyroQuality(), saved.GyroDrift());
}

void SensorUpdater::OnEnabled() {
	PerApp<Orientation>().isInitialized = true;
	SensorManager::Init();
}

void SensorUpdater::OnDisabled() {
	PerApp<Orientation>().isInitialized = false;
	SensorManager::Quit();
}

void SensorUpdater::CollectNow() {
	if (PerApp<Orientation>().isInitialized) SensorManager::Collect();
}

QuaternionD SensorUpdater::CalibratedRotation() { return Calibrated(); }

void SensorUpdater::OnResetGameOrientation() {
	if (!SensorManager::IsInitialized()) {
		Calibrated() = QuaternionD::identity;
		return;
	}
	const QuaternionD now = SensorManager::currentGameGyro();
	if (!now.IsValid()) return;
	Calibrated() = QuaternionD::Inverse(now);
	SensorManager::current()->gyroRaw.SetOrientation(now);
}

void SensorUpdater::slowlyCalibrate(float tick) {
	constexpr float SPEED = 4;
	if (!SensorManager::IsInitialized()) return;
	Calibrated() = QuaternionD::Slerp(Calibrated(), QuaternionD::Inverse(SensorManager::currentGameGyro()), tick * SPEED);
}
