#pragma once

#include "engine/base/Math.h"

#include <string>

struct _XDisplay;

// A user at an X display without a window manager: watches the screen, moves the mouse, clicks and closes a window.
// The input comes from the server's XTEST devices, so a program can't tell it from that of real hardware.
class XUser {
public:
	XUser(const std::string& display, std::string windowTitle); // throws when the display can't be opened
	~XUser();
	XUser(const XUser&) = delete;

	bool SeesWindow() const { return FindWindow() != 0; }
	bool SeesChange(); // whether any pixel of the screen differs from the last call

	void Click(Vec2 fraction); // the left button, at that fraction of the window from its lower left corner
	void MoveMouse(Int2 counts);
	void CloseWindow(); // as a window manager does for the close button

private:
	unsigned long FindWindow() const;

	_XDisplay* display_;
	std::string windowTitle_;
	size_t screenHash_ = 0;
};
