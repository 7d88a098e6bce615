// The clock of the game. Two times run side by side: the unpaused one, which menus and music live by, and game time,
// which stands still while anything pauses the game. Below 30 frames a second both run slow instead of jumping.
#pragma once

#include <cstdint>

namespace Tick {
// The game runs only while none of these is set.
enum PauseModes { AllRunning = 0, GamePaused = 1, GameInvalid = 2, FocusLost = 4, ADsRunning = 8 };
void SetPauseMode(PauseModes add);
void RemPauseMode(PauseModes add);
bool hasFlag(PauseModes mode); // all bits of it
bool IsGameRunning();
bool IsAppRunning(); // an advert may stop everything

// Seconds that this frame takes.
float fDeltaGameTick(); // 0 while the game is paused
float fDeltaUnpausedTick();
double dDeltaTunnelTick();       // the tunnel flies on behind the menus, but pauses with the game
float deltaTimeUnscaled();       // the real time since the last frame, however long
float fConstantDeltaFrameTime(); // at the frame rate aimed at

float fElapsedGameTime();
double dRealtimeSinceStart();
int64_t GetSystemClock();               // the same in milliseconds
int64_t GetSystemClockNano();           // in microseconds, from its own first call on
uint32_t FrameNumber();                 // never 0 once a frame has run
int FrameCountBySeconds(float seconds); // 1..500

void OnTimeUpdate(); // once a frame, before its phases

// Seconds in the foreground, for analytics. The current stretch counts when it ends.
void InitNewApp();
int AppRunningSeconds();
}
