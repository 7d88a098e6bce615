#pragma once

#include <string_view>

// The bridge to the sensor plugin of any platform: starts it and fetches the samples of the five sensors.
namespace Sensor_Android {
constexpr int SampleCount = 5; // slots in each sensor's ring buffer

// False if it is already running, or if the device lacks one of the five sensors.
bool Init();
// True when there were new samples; they are in SensorSamples::sensor_Events().
bool Collect();
void Quit();
void unregisterListener(std::string_view sensor); // stops one sensor; Quit() stops all
} // namespace Sensor_Android
