#pragma once

#include "core/containers/Listeners.h"
#include "core/runtime/EngBehavior.h"
#include "math/QuaternionD.h"

class CameraEventListener;

// Runs the sensors while it is enabled, and holds the orientation that counts as straight ahead. The persistent scene
// has one.
class SensorUpdater : public EngBehavior {
	COMPONENT(SensorUpdater, EngBehavior)

public:
	// The orientation relative to straight ahead is CalibratedRotation() * SensorManager::currentGameGyro().
	static QuaternionD CalibratedRotation();

	static void CollectNow();                // once a frame; does nothing while no updater is enabled
	static void OnResetGameOrientation();    // makes the current orientation straight ahead
	static void slowlyCalibrate(float tick); // eases straight ahead towards the current orientation

	static Listeners<>& listenOnFinalSensorUpdate(); // raised after new samples were processed

	// Optional: the sensors are read once more just before this camera renders.
	Ref<CameraEventListener> camListener;

private:
	void OnStart() override;
	void OnEnabled() override;
	void OnDisabled() override;
};
