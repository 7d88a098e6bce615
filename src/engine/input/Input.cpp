#include "engine/input/InputFeed.h"

#include "engine/base/PerApp.h"
#include "engine/input/HandMotion.h"
#include "engine/input/Touch.h"

#include <algorithm>
#include <array>
#include <bitset>
#include <string>
#include <utility>
#include <vector>

namespace {
using Keys = std::bitset<std::size_t(Key::Last)>;

struct Pointer {
	Vec2 position;
	bool isCaptured = false;
	std::array<Vec2, 2> firePoints{Vec2{240, 360}, Vec2{1680, 360}};
	std::array<int, 2> triggersHeld{}; // of each hand
	std::array<bool, 2> buttonHeld{};
};

struct InputState {
	std::vector<Touch> fingersDown; // where they are now
	std::vector<Touch> coming, frame;
	Keys held, pressedComing, pressed;
	std::string textComing, text;
	float scrollComing = 0, scroll = 0;
	Pointer pointer;
	HandMotion hands;
	MotionSource* motion = nullptr;
};

InputState& State() { return PerApp<InputState>(); }

Touch* FindFinger(int finger) {
	auto& fingers = State().fingersDown;
	const auto found = std::find_if(fingers.begin(), fingers.end(), [&](const Touch& t) { return t.finger == finger; });
	return found == fingers.end() ? nullptr : &*found;
}

void LiftFinger(int finger, Touch::Phase phase) {
	Touch* touch = FindFinger(finger);
	if (!touch) return;
	State().coming.push_back({finger, touch->position, {}, phase, touch->type});
	State().fingersDown.erase(State().fingersDown.begin() + (touch - State().fingersDown.data()));
}

constexpr int POINTER_FINGER = 0, HAND_FINGER = 1;

// A hand fires as long as any of its buttons is held.
void Fire(int hand, bool down) {
	int& held = State().pointer.triggersHeld[hand];
	held = std::max(0, held + (down ? 1 : -1));
	if (!Input::IsPointerCaptured()) return;
	if (held == 0)
		InputFeed::FingerUp(HAND_FINGER + hand);
	else if (down && held == 1)
		InputFeed::FingerDown(HAND_FINGER + hand, State().pointer.firePoints[hand]);
}

// Keys turn the device as long as they are held.
void SteerByKeys() {
	const auto direction = [](Key back, Key backToo, Key on, Key onToo) {
		return float(Input::IsHeld(on) || Input::IsHeld(onToo)) - float(Input::IsHeld(back) || Input::IsHeld(backToo));
	};
	State().hands.HoldKeys(
		{direction(Key::Left, Key::A, Key::Right, Key::D), direction(Key::Down, Key::S, Key::Up, Key::W)});
	if (Input::WasPressed(Key::R)) State().hands.Recentre();
}
}

std::span<const Touch> Touches() { return State().frame; }

bool Input::IsHeld(Key key) { return State().held[std::size_t(key)]; }
bool Input::WasPressed(Key key) { return State().pressed[std::size_t(key)]; }
std::string_view Input::TypedText() { return State().text; }
Vec2 Input::MousePosition() { return State().pointer.position; }
float Input::MouseScroll() { return State().scroll; }
bool Input::IsPointerCaptured() { return State().pointer.isCaptured; }
void Input::SetFirePoints(Vec2 left, Vec2 right) { State().pointer.firePoints = {left, right}; }
void Input::SetMotion(MotionSource* source) { State().motion = source; }
MotionSource& Input::Motion() { return State().motion ? *State().motion : State().hands; }

void Input::CapturePointer(bool captured) {
	Pointer& pointer = State().pointer;
	if (pointer.isCaptured == captured) return;
	for (int finger : {POINTER_FINGER, HAND_FINGER, HAND_FINGER + 1}) LiftFinger(finger, Touch::Cancelled);
	pointer.isCaptured = captured;
	if (captured) State().hands.Recentre();
}

void InputFeed::FingerDown(int finger, Vec2 position) {
	if (FindFinger(finger)) return;
	State().fingersDown.push_back({finger, position, {}, Touch::Stationary});
	State().coming.push_back({finger, position, {}, Touch::Began});
}

void InputFeed::FingerMove(int finger, Vec2 position) {
	Touch* touch = FindFinger(finger);
	if (!touch) return;
	touch->delta += position - touch->position;
	touch->position = position;
	touch->phase = Touch::Moved;
}

void InputFeed::FingerUp(int finger) { LiftFinger(finger, Touch::Ended); }
void InputFeed::CancelFingers() {
	while (!State().fingersDown.empty()) LiftFinger(State().fingersDown.back().finger, Touch::Cancelled);
}

void InputFeed::MouseMove(Vec2 position, Vec2 travelled) {
	State().pointer.position = position;
	if (Input::IsPointerCaptured())
		State().hands.MoveMouse(travelled);
	else
		FingerMove(POINTER_FINGER, position);
}

void InputFeed::MouseButton(Button button, bool down) {
	bool& held = State().pointer.buttonHeld[int(button)];
	if (held == down) return;
	held = down;
	Fire(int(button), down);
	if (Input::IsPointerCaptured() || button != Button::Left) return;
	if (down)
		FingerDown(POINTER_FINGER, State().pointer.position);
	else
		FingerUp(POINTER_FINGER);
}

void InputFeed::PadTrigger(Button side, bool down) { Fire(int(side), down); }
void InputFeed::MouseScroll(float notches) { State().scrollComing += notches; }
void InputFeed::Text(std::string_view typed) { State().textComing += typed; }
HandMotion& InputFeed::Hands() { return State().hands; }

void InputFeed::KeyChange(Key key, bool down) {
	if (key == Key::Last || Input::IsHeld(key) == down) return;
	State().held[std::size_t(key)] = down;
	if (down) State().pressedComing.set(std::size_t(key));
	if (key == Key::LeftCtrl) Fire(0, down);
	if (key == Key::RightCtrl) Fire(1, down);
}

void InputFeed::BeginFrame() {
	InputState& state = State();
	state.frame.clear();
	for (Touch& finger : state.fingersDown) {
		const bool isNew = std::any_of(state.coming.begin(), state.coming.end(), [&](const Touch& t) {
			return t.finger == finger.finger && t.phase == Touch::Began;
		});
		if (isNew) continue; // shown where it began; its way since then comes next
		state.frame.push_back(finger);
		finger.delta = {};
		finger.phase = Touch::Stationary;
	}
	state.frame.insert(state.frame.end(), state.coming.begin(), state.coming.end());
	state.coming.clear();
	state.pressed = std::exchange(state.pressedComing, {});
	state.text.swap(state.textComing);
	state.textComing.clear();
	state.scroll = std::exchange(state.scrollComing, 0);
	SteerByKeys();
}
