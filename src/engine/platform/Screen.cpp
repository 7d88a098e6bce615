#include "engine/platform/Screen.h"

#include "engine/base/PerApp.h"

#include <algorithm>

namespace {
struct ScreenSize {
	int width = 1920, height = 1080;
};
}

int Screen::Width() { return PerApp<ScreenSize>().width; }
int Screen::Height() { return PerApp<ScreenSize>().height; }
void Screen::SetSize(int width, int height) { PerApp<ScreenSize>() = {std::max(width, 1), std::max(height, 1)}; }
