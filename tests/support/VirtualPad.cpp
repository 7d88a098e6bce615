#include "support/VirtualPad.h"

#include <SDL.h>

#include <map>

namespace {
int Attach(uint16_t vendor, int axes) {
	const SDL_VirtualJoystickDesc pad{.version = SDL_VIRTUAL_JOYSTICK_DESC_VERSION,
									  .type = SDL_JOYSTICK_TYPE_GAMECONTROLLER,
									  .naxes = Uint16(axes),
									  .nbuttons = SDL_CONTROLLER_BUTTON_MAX,
									  .vendor_id = vendor,
									  .product_id = 1}; // without one, SDL drops the vendor
	return SDL_JoystickAttachVirtualEx(&pad);
}
} // namespace

VirtualPad::VirtualPad(uint16_t vendor, int axes)
	: deviceIndex_(Attach(vendor, axes)), joystick_(SDL_JoystickOpen(deviceIndex_)) {
	SDL_SetHint(SDL_HINT_JOYSTICK_ALLOW_BACKGROUND_EVENTS, "1"); // an offscreen window never has focus
	Button(Key::PadLeftTrigger, false);
	Button(Key::PadRightTrigger, false);
}

VirtualPad::~VirtualPad() {
	SDL_JoystickClose(joystick_);
	SDL_JoystickDetachVirtual(deviceIndex_);
}

void VirtualPad::Stick(Vec2 deflection) {
	SDL_JoystickSetVirtualAxis(joystick_, SDL_CONTROLLER_AXIS_LEFTX, Sint16(deflection.x * SDL_JOYSTICK_AXIS_MAX));
	SDL_JoystickSetVirtualAxis(joystick_, SDL_CONTROLLER_AXIS_LEFTY, Sint16(-deflection.y * SDL_JOYSTICK_AXIS_MAX));
}

void VirtualPad::Button(Key button, bool down) {
	static const std::map<Key, int> BUTTONS = {{Key::PadA, SDL_CONTROLLER_BUTTON_A},
											   {Key::PadB, SDL_CONTROLLER_BUTTON_B},
											   {Key::PadY, SDL_CONTROLLER_BUTTON_Y},
											   {Key::PadStart, SDL_CONTROLLER_BUTTON_START},
											   {Key::PadLeft, SDL_CONTROLLER_BUTTON_DPAD_LEFT},
											   {Key::PadRight, SDL_CONTROLLER_BUTTON_DPAD_RIGHT},
											   {Key::PadUp, SDL_CONTROLLER_BUTTON_DPAD_UP},
											   {Key::PadDown, SDL_CONTROLLER_BUTTON_DPAD_DOWN},
											   {Key::PadLeftShoulder, SDL_CONTROLLER_BUTTON_LEFTSHOULDER},
											   {Key::PadRightShoulder, SDL_CONTROLLER_BUTTON_RIGHTSHOULDER}};
	if (BUTTONS.contains(button))
		SDL_JoystickSetVirtualButton(joystick_, BUTTONS.at(button), down);
	else
		Pull(button, down ? 1 : 0);
}

void VirtualPad::Pull(Key trigger, float deflection) {
	const int axis =
		trigger == Key::PadLeftTrigger ? SDL_CONTROLLER_AXIS_TRIGGERLEFT : SDL_CONTROLLER_AXIS_TRIGGERRIGHT;
	SDL_JoystickSetVirtualAxis(joystick_, axis, Sint16(Lerp(SDL_JOYSTICK_AXIS_MIN, SDL_JOYSTICK_AXIS_MAX, deflection)));
}

// SDL's virtual pads have no sensors, so this sends the events that a real one causes.
void VirtualPad::Sensors(Vec3 angularVelocity, Vec3 acceleration, float secondsSinceLast) {
	microseconds_ += uint64_t(secondsSinceLast * 1e6f);
	const auto send = [&](SDL_SensorType sensor, Vec3 value) {
		SDL_Event event{.csensor = {.type = SDL_CONTROLLERSENSORUPDATE,
									.which = SDL_JoystickInstanceID(joystick_),
									.sensor = sensor,
									.data = {value.x, value.y, value.z},
									.timestamp_us = microseconds_}};
		SDL_PushEvent(&event);
	};
	send(SDL_SENSOR_GYRO, angularVelocity);
	send(SDL_SENSOR_ACCEL, acceleration);
}

void VirtualPad::RollLeft(float fromDegrees, float toDegrees) {
	constexpr float SAMPLE_SECONDS = 0.004f;
	constexpr int SAMPLES = 50;
	const float step = (toDegrees - fromDegrees) / SAMPLES;
	for (int i = 0; i <= SAMPLES; i++) {
		const Vec3 gravity = AngleAxis(-(fromDegrees + step * float(i)), Vec3::Forward) * Vec3{0, 9.81f, 0};
		Sensors({0, 0, i == 0 ? 0 : step * DEG_TO_RAD / SAMPLE_SECONDS}, gravity, SAMPLE_SECONDS);
	}
}
