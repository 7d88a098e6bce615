#pragma once

#include "engine/render/Graphics.h"
#include "support/TestApp.h"

// An engine that draws off screen, at a size that keeps the tests fast.
class DrawingApp : public TestApp {
public:
	static constexpr int WIDTH = 320, HEIGHT = 180;

	DrawingApp() : TestApp(Settings()) {}

	// The frame's color at a point given in fractions of the screen.
	static Color32 At(float x, float y) {
		const Pixels frame = Graphics::Running()->Read();
		return frame.colors[ToInt(y * float(frame.height)) * frame.width + ToInt(x * float(frame.width))];
	}

private:
	static AppSettings Settings() {
		AppSettings settings = Quiet();
		settings.draw = true;
		settings.width = WIDTH;
		settings.height = HEIGHT;
		return settings;
	}
};
