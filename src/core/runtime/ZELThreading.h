// Calls that wait for some frames. Handles stop them.
#pragma once

#include "engine/frame/Schedule.h"

namespace ZELThreading {
// 0 calls at once. Otherwise the wait begins with the next frame: a delay of 1 ends in the one after that.
Handle InvokeFrameDelayed(int delayFrames, std::function<void()> call);
// In frames at the present rate, from 1 to 500 of them.
Handle InvokeSecondsDelayed(float delaySeconds, std::function<void()> call);
Handle InvokeInterval(int frameInterval, std::function<void()> call); // at the end of every so many frames
Handle InvokeIntervalFrameDelayed(int frameInterval, int delayFrames, std::function<void()> call);
Handle InvokeUpdate(std::function<void()> call); // every frame
Handle InvokeLateUpdate(std::function<void()> call);
}
