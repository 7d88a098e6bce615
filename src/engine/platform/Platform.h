// The desktop's events and the pacing of frames.
#pragma once

namespace Platform {
// Passes mouse, keys, touches and pads on to the InputFeed, with positions in pixels of the virtual screen.
void PumpEvents();

bool WantsToQuit(); // the window was closed, or the process got SIGINT, SIGTERM or SIGHUP
bool IsHidden();    // the window is minimized

// Sleeps until the next frame is due, unless vsync already keeps about that rate.
void Pace(double framesPerSecond);
} // namespace Platform
