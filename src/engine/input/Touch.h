#pragma once

#include "engine/base/Math.h"

#include <span>

// One finger on the screen during one frame. Positions are pixels of the virtual screen, from its lower left corner.
struct Touch {
	enum Phase { Began, Moved, Stationary, Ended, Canceled };
	enum Type { Direct, Indirect, Stylus }; // touch screen, touchpad, pen

	int finger = 0;
	Vec2 position, delta;
	Phase phase = Began;
	Type type = Direct;
};

// Constant for the frame. A finger that was lifted since the last frame appears once for each thing that it did: Began,
// Moved, Ended.
std::span<const Touch> Touches();
