#pragma once

#include "engine/input/Input.h"

#include <cstdint>

struct _SDL_Joystick;

// A game pad that is plugged in for the lifetime of this object. Its events arrive with Platform::PumpEvents, which
// must have run once before it is created.
class VirtualPad {
public:
	explicit VirtualPad(uint16_t vendor = 0, int axes = 6); // the USB vendor ID; the triggers are axes 4 and 5
	~VirtualPad();
	VirtualPad(const VirtualPad&) = delete;

	void Stick(Vec2 deflection);              // the left one: -1..1 to the right and up
	void Button(Key button, bool down);       // one of Key::Pad…, triggers included
	void Pull(Key trigger, float deflection); // 0..1
	// One sample of its gyroscope (rad/s) and accelerometer (m/s²): x right, y out of its face, z towards the player.
	void Sensors(Vec3 angularVelocity, Vec3 acceleration, float secondsSinceLast);
	// The samples of a turn about the axis that points to the player, between two angles from lying flat.
	void RollLeft(float fromDegrees, float toDegrees);

private:
	int deviceIndex_;
	_SDL_Joystick* joystick_;
	uint64_t microseconds_ = 0;
};
