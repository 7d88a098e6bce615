#pragma once

#include "engine/base/Math.h"
#include "engine/input/Input.h"
#include "engine/input/PadMotion.h"

#include <array>
#include <cstdint>
#include <optional>
#include <vector>

union SDL_Event;
struct _SDL_GameController;

// The connected game pads. Passes their buttons, triggers, left sticks and gyroscopes on to the InputFeed.
class Pads {
public:
	Pads();
	~Pads();
	Pads(const Pads&) = delete;
	Pads& operator=(const Pads&) = delete;

	void Handle(const SDL_Event& event);

private:
	enum Trigger { Left, Right };
	struct Pad {
		int id = 0;
		_SDL_GameController* device = nullptr;
		KeySet held;
		Vec2 stick;
		std::array<std::optional<float>, 2> triggerRests; // what each reported first
		std::optional<Vec3> radiansPerSecond;             // if it has a gyroscope
		uint64_t lastSampleMicroseconds = 0;
		PadMotion motion;
	};
	Pad* Find(int id);
	void Open(int deviceIndex);
	void Close(int id);
	void OnButton(Pad& pad, Key key, bool down);
	void OnTrigger(Pad& pad, Trigger trigger, float value);
	void OnAxis(Pad& pad, int axis, float value);
	void OnSensor(Pad& pad, int sensor, Vec3 value, uint64_t microseconds);

	std::vector<Pad> pads_;
};
