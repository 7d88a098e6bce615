// The time of the running frame. It moves only when the App steps, so that tests own it.
#pragma once

#include <cstdint>

namespace Clock {
double Now();          // seconds since the start, paused or not
float Delta();         // of this frame, scaled
float UnscaledDelta(); // as long as the frame really was
uint32_t Frame();      // counts up, the first is 1
double Utc();          // seconds since 1970

float TimeScale();
void SetTimeScale(float scale);

// Pacing. A count of 1 means 60 frames a second on any monitor, 2 means 30; with 0 the target rate holds, and 0
// there means as fast as it goes.
int VSync();
void SetVSync(int count);
int TargetRate();
void SetTargetRate(int framesPerSecond);
double FrameTime(); // the seconds that a frame may take; 0 = no limit

// For the App.
void Step(double seconds);
void Wait(double seconds); // time passes without a frame
void SetUtc(double seconds);
}
