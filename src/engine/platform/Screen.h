#pragma once

// The virtual screen that everything is laid out for; how it is shown in a window doesn't matter to anybody.
namespace Screen {
int Width();
int Height();
void SetSize(int width, int height);
}
