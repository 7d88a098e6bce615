#include "engine/input/InputFeed.h"

#include "engine/base/PerApp.h"
#include "engine/input/Fingers.h"
#include "engine/input/HandMotion.h"
#include "engine/input/KeyStick.h"
#include "engine/platform/Screen.h"

#include <algorithm>
#include <array>
#include <bitset>
#include <optional>
#include <utility>

namespace {
// A finger that is down as long as any of its keys is held.
struct FingerBinding {
	int finger;
	std::array<Key, 3> keys;
};
constexpr FingerBinding CLICK{0, {Key::MouseLeft, Key::Return, Key::PadA}};
constexpr FingerBinding FIRE_LEFT{1, {Key::MouseLeft, Key::LeftCtrl, Key::PadLeftTrigger}};
constexpr FingerBinding FIRE_RIGHT{2, {Key::MouseRight, Key::RightCtrl, Key::PadRightTrigger}};

struct DirectionKeys {
	Key left, right, down, up;
};
constexpr DirectionKeys ARROWS{Key::Left, Key::Right, Key::Down, Key::Up};
constexpr DirectionKeys D_PAD{Key::PadLeft, Key::PadRight, Key::PadDown, Key::PadUp};
constexpr DirectionKeys WASD{Key::A, Key::D, Key::S, Key::W};

using KeySet = std::bitset<std::size_t(Key::Last)>;

struct InputState {
	Fingers fingers;
	KeySet held, pressed, pendingPressed;
	bool wasBackPressed = false;
	float scroll = 0, pendingScroll = 0;
	Vec2 stick;
	KeyStick keyStick;

	std::optional<Vec2> pointer; // empty until something has placed it
	bool isCaptured = false, isKeyDriven = false;
	Vec2 leftFirePoint{240, 360}, rightFirePoint{1680, 360};
	bool hasFocus = true, wasInterrupted = false;

	HandMotion hands;
	MotionSource* motion = nullptr;
};

InputState& State() { return PerApp<InputState>(); }

Vec2 ScreenSize() { return {float(Screen::Width()), float(Screen::Height())}; }
Vec2 PointerOrCenter() { return State().pointer.value_or(ScreenSize() / 2); }

void PlacePointer(Vec2 position) {
	State().pointer = position;
	State().fingers.Move(CLICK.finger, position);
}

void MovePointerByKeys(Vec2 direction, float seconds) {
	constexpr float SPEED = 1400, MAX_SECONDS = 0.1f; // pixels per second; a stalled frame must not throw it far
	const Vec2 moved = PointerOrCenter() + direction * (SPEED * std::min(seconds, MAX_SECONDS));
	const Vec2 last = ScreenSize() - Vec2{1, 1};
	PlacePointer({Clamp(moved.x, 0, last.x), Clamp(moved.y, 0, last.y)});
}

void UpdateFinger(const FingerBinding& binding, Key changed, Vec2 position) {
	if (std::ranges::count(binding.keys, changed) == 0) return;
	if (Input::IsHeld(changed))
		State().fingers.Press(binding.finger, position);
	else if (std::ranges::none_of(binding.keys, &Input::IsHeld))
		State().fingers.Lift(binding.finger, Touch::Ended);
}

Vec2 HeldDirection(const DirectionKeys& keys) {
	const auto axis = [](Key negative, Key positive) {
		return float(Input::IsHeld(positive) - Input::IsHeld(negative));
	};
	return {axis(keys.left, keys.right), axis(keys.down, keys.up)};
}

// Keys and stick steer while the pointer is captured, and move it while it is free.
void ApplyHeldDirection(float seconds) {
	InputState& state = State();
	Vec2 keys = HeldDirection(ARROWS) + HeldDirection(D_PAD);
	if (state.isCaptured) keys += HeldDirection(WASD);
	const Vec2 direction = state.keyStick.Update(keys, state.stick, seconds);
	state.hands.Hold(state.isCaptured ? direction : Vec2());
	if (Same(direction, {})) return;
	state.isKeyDriven = true;
	if (!state.isCaptured) MovePointerByKeys(direction, seconds);
}

void ReleaseEverything() {
	State().fingers.CancelAll();
	State().held.reset();
	State().stick = {};
}
} // namespace

std::span<const Touch> Touches() { return State().fingers.Touches(); }

// --- Input

bool Input::IsHeld(Key key) { return State().held[std::size_t(key)]; }
bool Input::WasPressed(Key key) { return State().pressed[std::size_t(key)]; }
bool Input::WasBackPressed() { return State().wasBackPressed; }
Vec2 Input::MousePosition() { return State().pointer.value_or(Vec2()); }
float Input::MouseScroll() { return State().scroll; }

void Input::CapturePointer(bool captured) {
	InputState& state = State();
	if (state.isCaptured == captured) return;
	for (const FingerBinding& binding : {CLICK, FIRE_LEFT, FIRE_RIGHT})
		state.fingers.Lift(binding.finger, Touch::Canceled);
	state.isCaptured = captured;
	state.wasInterrupted = false;
	if (!captured) state.pointer = ScreenSize() / 2;
}

bool Input::IsPointerCaptured() { return State().isCaptured; }
bool Input::IsPointerKeyDriven() { return State().isKeyDriven && !State().isCaptured; }

void Input::SetFirePoints(Vec2 left, Vec2 right) {
	State().leftFirePoint = left;
	State().rightFirePoint = right;
}

bool Input::IsPlayerAway() { return State().isCaptured && (!State().hasFocus || State().wasInterrupted); }

MotionSource& Input::Motion() { return State().motion ? *State().motion : State().hands; }
void Input::SetMotion(MotionSource* source) { State().motion = source; }
void Input::SetHandReach(Vec2 degrees) { State().hands.SetReach(degrees); }
void Input::RecenterHands() { State().hands.Recenter(); }

// --- InputFeed

void InputFeed::FingerDown(int finger, Vec2 position) { State().fingers.Press(finger, position); }
void InputFeed::FingerMove(int finger, Vec2 position) { State().fingers.Move(finger, position); }
void InputFeed::FingerUp(int finger) { State().fingers.Lift(finger, Touch::Ended); }
void InputFeed::CancelFingers() { State().fingers.CancelAll(); }

void InputFeed::MouseMove(Vec2 position, Vec2 delta) {
	InputState& state = State();
	if (!Same(delta, {})) state.isKeyDriven = false; // a warp of the cursor has no delta
	if (state.isCaptured)
		state.hands.MoveMouse(delta);
	else if (!state.isKeyDriven)
		PlacePointer(position);
}

void InputFeed::MouseButton(Button button, bool down) {
	KeyChange(button == Button::Left ? Key::MouseLeft : Key::MouseRight, down);
}

void InputFeed::MouseScroll(float notches) { State().pendingScroll += notches; }

void InputFeed::KeyChange(Key key, bool down) {
	InputState& state = State();
	if (key == Key::Last || Input::IsHeld(key) == down) return;
	state.held[std::size_t(key)] = down;
	if (down) state.pendingPressed.set(std::size_t(key));
	if (down && (key == Key::PadA || key == Key::PadStart)) {
		state.pointer = PointerOrCenter();
		state.isKeyDriven = true;
	}
	if (state.isCaptured) {
		UpdateFinger(FIRE_LEFT, key, state.leftFirePoint);
		UpdateFinger(FIRE_RIGHT, key, state.rightFirePoint);
	} else {
		UpdateFinger(CLICK, key, PointerOrCenter());
	}
}

void InputFeed::PadStick(Vec2 deflection) { State().stick = deflection; }

void InputFeed::PadTurn(Vec3 degrees) {
	if (State().isCaptured) State().hands.TurnBy(degrees);
}

void InputFeed::FocusChange(bool hasFocus) {
	State().hasFocus = hasFocus;
	if (!hasFocus) ReleaseEverything();
}

void InputFeed::Interrupt() {
	State().wasInterrupted = true;
	ReleaseEverything();
}

HandMotion& InputFeed::Hands() { return State().hands; }

void InputFeed::BeginFrame(float seconds) {
	InputState& state = State();
	state.pressed = std::exchange(state.pendingPressed, {});
	state.wasBackPressed = Input::WasPressed(Key::Escape) || Input::WasPressed(Key::PadStart) ||
						   (Input::WasPressed(Key::PadB) && !state.isCaptured);
	state.scroll = std::exchange(state.pendingScroll, 0);
	ApplyHeldDirection(seconds);
	if (state.isCaptured && Input::WasPressed(Key::R)) state.hands.Recenter();
	state.fingers.BeginFrame();
}
