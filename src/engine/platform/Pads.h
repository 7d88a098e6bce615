#pragma once

#include "engine/base/Math.h"
#include "engine/input/PadMotion.h"

#include <cstdint>
#include <vector>

union SDL_Event;
struct _SDL_GameController;

// Game pads: the left stick and a pad's own motion sensors turn the device, the triggers fire, start is Escape.
class Pads {
public:
	Pads();
	~Pads();
	Pads(const Pads&) = delete;
	Pads& operator=(const Pads&) = delete;

	void Tell(const SDL_Event& event);
	void Hold(); // once a frame: a stick that is held sends no events

private:
	struct Pad {
		int id = 0;
		_SDL_GameController* device = nullptr;
		Vec2 stick;
		bool triggerHeld[2] = {};
		Vec3 acceleration;
		uint64_t lastTurned = 0; // microseconds
		PadMotion motion;
	};
	Pad* Find(int id);
	void Open(int device);
	void Close(int id);
	void MoveAxis(Pad& pad, int axis, float value);
	void Feel(Pad& pad, int sensor, Vec3 value, uint64_t microseconds);

	std::vector<Pad> pads_;
};
