#pragma once

#include "maths/Vec3D.h"

#include <span>
#include <vector>

// Merges what the five sensors measured since the last look into one list in the order in which it happened, each
// event once.
namespace SensorSamples {
enum class SensorType { Accelerometer, Gravity, Gyroscope, Magneticfield, RotationVector, LinearAcceleration, Last };

struct SensorSample {
	SensorType sensorType = SensorType::Accelerometer;
	double sensorTime = 0; // seconds; 0 = no sample
	Vec3D vecValue;
};

// x, y, z and time of each slot of a sensor's ring, as the sensor wrote them round and round.
constexpr int MOD = 4, X = 0, Y = 1, Z = 2, TIME = 3;
constexpr int OVERFLOW_SAMPLE_COUNT = 200; // a sensor whose samples nobody merges keeps this many

// Takes over what is newer than the sensor's last sample; true when something was.
bool InsertNewSamples(std::span<const double> xyzT, SensorType type);

// Merges what was inserted into sensor_Events(); true when there was something. Each sensor's last event stays
// behind to tell new from old, so the next merge begins with a copy of it: compare times before using an event.
bool BuildCommonSamples();

std::vector<SensorSample>& sensor_Events();
void FlushSamples();

// The last event of each sensor that its handler accepted.
SensorSample& Previous(SensorType type);
}
