#pragma once

#include "engine/base/Math.h"

// Merges direction keys and an analog stick into one direction with a response that allows fine aiming: the deflection
// is squared, and keys act as a stick that starts half deflected and is pushed all the way within a moment. Each axis
// does so by itself, so that a tap aims finely while another direction is held.
class KeyStick {
public:
	// Both arguments and the result run from -1 to 1 on each axis. Call once per frame.
	Vec2 Update(Vec2 keys, Vec2 stick, float seconds);

private:
	class KeyAxis {
	public:
		float Push(float direction, float seconds);

	private:
		float direction_ = 0, heldSeconds_ = 0;
	};
	KeyAxis sideways_, vertical_;
};
