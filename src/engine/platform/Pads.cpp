#include "engine/platform/Pads.h"

#include "engine/base/Log.h"
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"

#include <SDL.h>

#include <algorithm>

Pads::Pads() {
	SDL_InitSubSystem(SDL_INIT_GAMECONTROLLER);
	if (SDL_NumJoysticks() <= 0) Log::Info("no game pad: mouse and keys steer");
}

Pads::~Pads() {
	while (!pads_.empty()) Close(pads_.back().id);
	SDL_QuitSubSystem(SDL_INIT_GAMECONTROLLER);
}

void Pads::Tell(const SDL_Event& event) {
	if (event.type == SDL_CONTROLLERDEVICEADDED) Open(event.cdevice.which);
	if (event.type == SDL_CONTROLLERDEVICEREMOVED) Close(event.cdevice.which);
	if (event.type == SDL_CONTROLLERBUTTONDOWN || event.type == SDL_CONTROLLERBUTTONUP)
		if (event.cbutton.button == SDL_CONTROLLER_BUTTON_START)
			InputFeed::KeyChange(Key::Escape, event.type == SDL_CONTROLLERBUTTONDOWN);
	if (event.type == SDL_CONTROLLERAXISMOTION)
		if (Pad* pad = Find(event.caxis.which))
			MoveAxis(*pad, event.caxis.axis, float(event.caxis.value) / SDL_JOYSTICK_AXIS_MAX);
	if (event.type == SDL_CONTROLLERSENSORUPDATE)
		if (Pad* pad = Find(event.csensor.which)) {
			const float* data = event.csensor.data;
			Feel(*pad, event.csensor.sensor, {data[0], data[1], data[2]}, event.csensor.timestamp_us);
		}
}

void Pads::Hold() {
	Vec2 held;
	for (const Pad& pad : pads_) held += pad.stick;
	InputFeed::Hands().HoldStick({Clamp(held.x, -1, 1), Clamp(held.y, -1, 1)});
}

Pads::Pad* Pads::Find(int id) {
	const auto found = std::find_if(pads_.begin(), pads_.end(), [&](const Pad& pad) { return pad.id == id; });
	return found == pads_.end() ? nullptr : &*found;
}

void Pads::Open(int device) {
	SDL_GameController* opened = SDL_GameControllerOpen(device);
	if (!opened) return;
	const int id = SDL_JoystickInstanceID(SDL_GameControllerGetJoystick(opened));
	if (Find(id)) return SDL_GameControllerClose(opened);
	for (SDL_SensorType sensor : {SDL_SENSOR_GYRO, SDL_SENSOR_ACCEL})
		if (SDL_GameControllerHasSensor(opened, sensor)) SDL_GameControllerSetSensorEnabled(opened, sensor, SDL_TRUE);
	pads_.push_back({.id = id, .device = opened});
}

void Pads::Close(int id) {
	Pad* pad = Find(id);
	if (!pad) return;
	for (int side : {0, 1})
		if (pad->triggerHeld[side]) InputFeed::PadTrigger(InputFeed::Button(side), false);
	SDL_GameControllerClose(pad->device);
	pads_.erase(pads_.begin() + (pad - pads_.data()));
}

void Pads::MoveAxis(Pad& pad, int axis, float value) {
	constexpr float REST = 0.15f, PULLED = 0.3f;
	const float beyondRest = value > REST    ? (value - REST) / (1 - REST)
							 : value < -REST ? (value + REST) / (1 - REST)
											 : 0;
	if (axis == SDL_CONTROLLER_AXIS_LEFTX) pad.stick.x = beyondRest;
	if (axis == SDL_CONTROLLER_AXIS_LEFTY) pad.stick.y = -beyondRest;
	if (axis != SDL_CONTROLLER_AXIS_TRIGGERLEFT && axis != SDL_CONTROLLER_AXIS_TRIGGERRIGHT) return;
	const int side = axis == SDL_CONTROLLER_AXIS_TRIGGERLEFT ? 0 : 1;
	if (pad.triggerHeld[side] == (value > PULLED)) return;
	pad.triggerHeld[side] = value > PULLED;
	InputFeed::PadTrigger(InputFeed::Button(side), pad.triggerHeld[side]);
}

void Pads::Feel(Pad& pad, int sensor, Vec3 value, uint64_t microseconds) {
	constexpr float LONGEST_GAP = 0.1f;
	if (sensor == SDL_SENSOR_ACCEL) pad.acceleration = value;
	if (sensor != SDL_SENSOR_GYRO) return;
	const float seconds = float(microseconds - pad.lastTurned) * 1e-6f;
	pad.lastTurned = microseconds;
	if (seconds > 0 && seconds < LONGEST_GAP)
		InputFeed::Hands().TurnBy(pad.motion.Feel(value, pad.acceleration, seconds));
}
