// The range of motion sensor sampling rates, in Hz. The saved configuration and the sensors both enforce it.
#pragma once

#include <algorithm>

namespace SensorManager {
constexpr int Min_Gyro_Rate = 30, Max_Gyro_Rate = 120;
constexpr int ClampedRateValue(int rate) { return std::clamp(rate, Min_Gyro_Rate, Max_Gyro_Rate); }
} // namespace SensorManager
