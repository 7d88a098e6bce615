#pragma once

#include "input/QuaternionD.h"

// Where "straight ahead" is, for a device that the player holds in his own way. For now it is wherever he started.
namespace SensorUpdater {
inline QuaternionD CalibratedRotation() { return {}; }
inline void CollectNow() {}
inline void OnResetGameOrientation() {}
inline void slowlyCalibrate(float /*tick*/) {}
}
