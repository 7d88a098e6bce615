// The virtual screen. Layout and game rules use its fixed size, whatever the size of the window.
#pragma once

#include "engine/base/Math.h"

namespace Screen {
int Width();
int Height();
void SetSize(int width, int height);

// The largest centered area of a window that has the screen's aspect ratio.
Rect FitInto(Int2 windowSize);

// Pixels of the window, or of an offscreen frame, per pixel of the virtual screen.
float RenderScale();
void SetRenderScale(float scale);
} // namespace Screen
