// What phones report beside the engine, and nothing asks for at present.
#pragma once

#include <cstdint>

// The machine's own clock, by a plugin; 0 without one.
namespace NativeTimer {
int64_t getAndroidClock(); // in milliseconds
int64_t getAndroidClockNano();
}

namespace MemoryManager {
void ReceivedMemoryWarning(); // lets go of all assets that nobody uses
}
