#pragma once

#include "engine/input/Touch.h"

#include <vector>

// Tracks the fingers on the screen, and turns what they did since the last frame into that frame's touches.
class Fingers {
public:
	void Press(int finger, Vec2 position); // ignored while the finger is down
	Vec2 Move(int finger, Vec2 position);  // returns how far it has moved: nowhere while it is up
	void Lift(int finger, Touch::Phase phase);
	void CancelAll();

	void BeginFrame();
	std::span<const Touch> Touches() const { return frame_; }

private:
	std::vector<Touch> down_;    // at their current positions
	std::vector<Touch> pending_; // presses and lifts since the last frame
	std::vector<Touch> frame_;
};
