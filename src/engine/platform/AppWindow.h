#pragma once

#include "engine/base/Math.h"

#include <memory>

struct Pixels;
struct SDL_Window;

// The desktop window and its OpenGL ES 3 context.
class AppWindow {
public:
	enum class Kind {
		Desktop,   // off screen only if SDL_VIDEODRIVER asks for that
		Offscreen, // just a context
	};

	AppWindow(Kind kind, const char* title); // throws StartupError without a display or OpenGL ES 3

	bool IsOnScreen() const { return isOnScreen_; }
	Int2 PixelSize() const;
	int RefreshRate() const; // of its display, in Hz: 60 if it is slower or unknown, or if frames don't wait for it
	void SetIcon(const Pixels& icon);
	void Swap();

	// A window with the virtual screen's aspect ratio that leaves room for its title bar in this area of the desktop.
	static Int2 SizeFor(Int2 desktopArea);

private:
	// SDL's video subsystem, for the lifetime of the window.
	struct Video {
		explicit Video(Kind kind);
		~Video();
	};

	Video video_;
	bool isOnScreen_, waitsForDisplay_ = false;
	std::unique_ptr<SDL_Window, void (*)(SDL_Window*)> window_;
	std::unique_ptr<void, void (*)(void*)> context_;
};
