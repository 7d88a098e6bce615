// Starts no threads: delayed and repeated calls on the main thread, counted in frames. The returned handle cancels
// them. Seconds and intervals count short frames for less (Clock::FrameWeight), so that a faster display calls no
// earlier.
#pragma once

#include "engine/frame/Schedule.h"

namespace ZELThreading {
// 0 calls immediately. Otherwise counting starts with the next frame: a delay of 1 calls in the frame after that.
Handle InvokeFrameDelayed(int delayFrames, std::function<void()> call);
// Converted to 1..500 frames at the current frame rate.
Handle InvokeSecondsDelayed(float delaySeconds, std::function<void()> call);
Handle InvokeInterval(int frameInterval, std::function<void()> call); // at the end of every n-th frame
Handle InvokeIntervalFrameDelayed(int frameInterval, int delayFrames, std::function<void()> call);
Handle InvokeUpdate(std::function<void()> call); // every frame
Handle InvokeLateUpdate(std::function<void()> call);
} // namespace ZELThreading
