// The game's clock. It keeps two times: unpaused time, which drives menus and music, and game time, which stops while
// the game is paused. Below 30 frames a second both slow down instead of taking longer steps.
#pragma once

#include <cstdint>

namespace Tick {
// The game runs only while none of these is set.
enum PauseModes { AllRunning = 0, GamePaused = 1, GameInvalid = 2, FocusLost = 4, ADsRunning = 8 };
void SetPauseMode(PauseModes add);
void RemPauseMode(PauseModes add);
bool hasFlag(PauseModes mode); // true if all its bits are set
bool IsGameRunning();
bool IsAppRunning(); // false only while both FocusLost and ADsRunning are set

// This frame's duration in seconds.
float fDeltaGameTick(); // 0 while the game is paused
float fDeltaUnpausedTick();
double dDeltaTunnelTick();       // runs behind the menus, but pauses with a running game
float deltaTimeUnscaled();       // real time since the last frame, not clamped
float fConstantDeltaFrameTime(); // the same as DeviceInfo::fFrameTimeForFPS

double dElapsedGameTime();
float fElapsedGameTime(); // too coarse for a smooth movement after some hours
double dRealtimeSinceStart();
int64_t GetSystemClock();               // the same in milliseconds
int64_t GetSystemClockNano();           // microseconds since its first call
uint32_t FrameNumber();                 // never 0 once a frame has run
int FrameCountBySeconds(float seconds); // 1..500

void OnTimeUpdate(); // once a frame, before its phases

// Seconds in the foreground, for analytics. The current period is added when it ends.
void InitNewApp();
int AppRunningSeconds();
} // namespace Tick
