#include "input/SensorUpdater.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "input/SensorCalibration.h"
#include "input/SensorManager.h"
#include "mesh/CameraEventListener.h"
#include "persistence/ConfigPersistent.h"

DESCRIBE(SensorUpdater, (camListener), ())

namespace {
struct Orientation {
	bool isInitialized = false;
	QuaternionD calibratedRotation;
	Listeners<> listenOnFinalSensorUpdate;
};
QuaternionD& Calibrated() { return PerApp<Orientation>().calibratedRotation; }
} // namespace

void SensorUpdater::OnStart() {
	const ConfigPersistentData& saved = ConfigPersistent::Saved();
	SensorCalibration::RestoreCalibration(saved.GyroQuality(), saved.GyroDrift());
}

void SensorUpdater::OnEnabled() {
	PerApp<Orientation>().isInitialized = true;
	SensorManager::Init();
	if (!Alive(camListener)) return;
	camListener->listenCullRender.Add<&SensorUpdater::CollectNow>();
	camListener->listenPreRender.Add<&SensorUpdater::CollectNow>();
}

void SensorUpdater::OnDisabled() {
	PerApp<Orientation>().isInitialized = false;
	SensorManager::Quit();
	if (!Alive(camListener)) return;
	camListener->listenCullRender.Remove<&SensorUpdater::CollectNow>();
	camListener->listenPreRender.Remove<&SensorUpdater::CollectNow>();
}

void SensorUpdater::CollectNow() {
	const Orientation& orientation = PerApp<Orientation>();
	if (orientation.isInitialized && SensorManager::Collect()) orientation.listenOnFinalSensorUpdate.Raise();
}

Listeners<>& SensorUpdater::listenOnFinalSensorUpdate() { return PerApp<Orientation>().listenOnFinalSensorUpdate; }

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
	Calibrated() =
		QuaternionD::Slerp(Calibrated(), QuaternionD::Inverse(SensorManager::currentGameGyro()), tick * SPEED);
}
