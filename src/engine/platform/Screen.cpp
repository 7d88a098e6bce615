#include "engine/platform/Screen.h"

#include "engine/base/PerApp.h"

#include <algorithm>

namespace {
struct ScreenState {
	Int2 size{1920, 1080};
	float renderScale = 1;
};

ScreenState& State() { return PerApp<ScreenState>(); }
} // namespace

int Screen::Width() { return State().size.x; }
int Screen::Height() { return State().size.y; }
void Screen::SetSize(int width, int height) { State().size = {std::max(width, 1), std::max(height, 1)}; }

Rect Screen::FitInto(Int2 windowSize) {
	const Vec2 window{float(windowSize.x), float(windowSize.y)};
	const Vec2 screen{float(Width()), float(Height())};
	const Vec2 size = screen * std::min(window.x / screen.x, window.y / screen.y);
	const Vec2 corner = (window - size) / 2;
	return {corner.x, corner.y, size.x, size.y};
}

float Screen::RenderScale() { return State().renderScale; }
void Screen::SetRenderScale(float scale) { State().renderScale = scale; }
