#pragma once

#include "math/Vec3D.h"

#include <span>
#include <vector>

// Merges the new samples of all five sensors into one list, ordered by time.
namespace SensorSamples {
enum class SensorType { Accelerometer, Gravity, Gyroscope, Magneticfield, RotationVector, LinearAcceleration, Last };

struct SensorSample {
	SensorType sensorType = SensorType::Accelerometer;
	double sensorTime = 0; // seconds; 0 = no sample
	Vec3D vecValue;
};

// The layout of a slot in a sensor's ring buffer.
constexpr int MOD = 4, X = 0, Y = 1, Z = 2, TIME = 3;
constexpr int OVERFLOW_SAMPLE_COUNT = 200; // the most unmerged samples kept per sensor

// Stores the samples that are newer than the sensor's last one. Returns whether there were any.
bool InsertNewSamples(std::span<const double> xyzT, SensorType type);

// Merges the stored samples into sensor_Events() and returns whether any were added. Each sensor keeps its last sample
// to tell new from old, so the next merge repeats it: compare times before using an event.
bool BuildCommonSamples();

std::vector<SensorSample>& sensor_Events();
void FlushSamples();

// The last event of each sensor that its handler accepted.
SensorSample& Previous(SensorType type);
} // namespace SensorSamples
