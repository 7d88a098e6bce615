#pragma once

#include <cstdint>

// The system clock, read through the platform's timer plugin; 0 without one.
namespace NativeTimer {
int64_t getAndroidClock(); // in milliseconds
int64_t getAndroidClockNano();
} // namespace NativeTimer
