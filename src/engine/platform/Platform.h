// The window's side of the game: what happens in it, and when the next picture is due.
#pragma once

#include "engine/base/Math.h"

namespace Platform {
// Tells the InputFeed of mouse, keys, fingers and pads. Positions come out in pixels of the game's own screen, which
// lies in the middle of the window, as large as fits.
void PumpEvents(Int2 screen);

bool WantsToQuit(); // the window was closed, or the process was asked to end
bool IsHidden();    // nobody sees the game

// Waits until the next picture is due, unless the display itself keeps about that pace.
void Pace(double picturesPerSecond);

// Where the game's screen lies in the window, in the window's own pixels, from its upper left corner.
Rect ScreenInWindow(Int2 window, Int2 screen);
}
