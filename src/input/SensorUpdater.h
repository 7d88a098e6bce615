#pragma once

#include "core/containers/Listeners.h"
#include "core/runtime/EngBehavior.h"
#include "maths/QuaternionD.h"

class CameraEventListener;

// Runs the sensors while it is enabled, and knows how the device was held when the player last said "this is straight
// ahead". One of it belongs into the scene that stays.
class SensorUpdater : public EngBehavior {
	COMPONENT(SensorUpdater, EngBehavior)

public:
	// How the device is turned against that: CalibratedRotation() * SensorManager::currentGameGyro().
	static QuaternionD CalibratedRotation();

	static void CollectNow();                // once a frame; does nothing while no updater is enabled
	static void OnResetGameOrientation();    // straight ahead is where the device points now
	static void slowlyCalibrate(float tick); // … and follows the device, a quarter of a second behind

	static Listeners<>& listenOnFinalSensorUpdate(); // the device has moved

	// Optional: a camera before whose pictures the sensors are asked once more.
	Ref<CameraEventListener> camListener;

private:
	void OnStart() override;
	void OnEnabled() override;
	void OnDisabled() override;
};
