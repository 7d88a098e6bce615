#pragma once

#include <string_view>

// The way to the platform's sensor plugin: starts it, and fetches what the five sensors measured.
namespace Sensor_Android {
constexpr int SampleCount = 5; // slots of each sensor's ring

// False when it runs already, or when the device lacks one of the five sensors.
bool Init();
// True when there were new samples; they are in SensorSamples::sensor_Events().
bool Collect();
void Quit();
void unregisterListener(std::string_view sensor); // this one alone; Quit() stops them all
}
