#include "engine/platform/Platform.h"

#include "engine/base/PerApp.h"
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "engine/platform/Pads.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <thread>

namespace {
using Time = std::chrono::steady_clock::time_point;

struct PlatformState {
	Pads pads;
	bool wantsToQuit = false, isHidden = false;
	Time nextPicture{};
};

PlatformState& State() { return PerApp<PlatformState>(); }

// From the window's pixels, counted downwards, to the game's screen.
struct WindowToScreen {
	Rect place;
	Int2 window, screen;

	WindowToScreen(Uint32 windowId, Int2 screen) : screen(screen) {
		window = screen;
		if (SDL_Window* found = SDL_GetWindowFromID(windowId)) SDL_GetWindowSize(found, &window.x, &window.y);
		place = Platform::ScreenInWindow(window, screen);
	}
	Vec2 Point(float x, float y) const {
		return {(x - place.x) * float(screen.x) / place.w, float(screen.y) - (y - place.y) * float(screen.y) / place.h};
	}
};

Key ToKey(SDL_Scancode code) {
	constexpr std::pair<SDL_Scancode, Key> KEYS[] = {{SDL_SCANCODE_ESCAPE, Key::Escape},
													 {SDL_SCANCODE_RETURN, Key::Return},
													 {SDL_SCANCODE_BACKSPACE, Key::Backspace},
													 {SDL_SCANCODE_TAB, Key::Tab},
													 {SDL_SCANCODE_LEFT, Key::Left},
													 {SDL_SCANCODE_RIGHT, Key::Right},
													 {SDL_SCANCODE_UP, Key::Up},
													 {SDL_SCANCODE_DOWN, Key::Down},
													 {SDL_SCANCODE_A, Key::A},
													 {SDL_SCANCODE_D, Key::D},
													 {SDL_SCANCODE_R, Key::R},
													 {SDL_SCANCODE_S, Key::S},
													 {SDL_SCANCODE_W, Key::W},
													 {SDL_SCANCODE_LCTRL, Key::LeftCtrl},
													 {SDL_SCANCODE_RCTRL, Key::RightCtrl}};
	const auto* found =
		std::find_if(std::begin(KEYS), std::end(KEYS), [&](const auto& key) { return key.first == code; });
	return found == std::end(KEYS) ? Key::Last : found->second;
}

void TellButton(const SDL_MouseButtonEvent& event) {
	const bool down = event.type == SDL_MOUSEBUTTONDOWN;
	if (event.button == SDL_BUTTON_LEFT) InputFeed::MouseButton(InputFeed::Button::Left, down);
	if (event.button == SDL_BUTTON_RIGHT) InputFeed::MouseButton(InputFeed::Button::Right, down);
}

void TellFinger(const SDL_TouchFingerEvent& event, Int2 screen) {
	constexpr int FIRST_FINGER = 10; // 0 to 2 are the pointer's
	const int finger = FIRST_FINGER + int(event.fingerId % 1000);
	const WindowToScreen window(event.windowID, screen);
	const Vec2 point = window.Point(event.x * float(window.window.x), event.y * float(window.window.y));
	if (event.type == SDL_FINGERDOWN)
		InputFeed::FingerDown(finger, point);
	else
		InputFeed::FingerMove(finger, point);
	if (event.type == SDL_FINGERUP) InputFeed::FingerUp(finger);
}

// Whoever turns to another window tells this one nothing of the buttons that he lets go there.
void LetGo() {
	InputFeed::CancelFingers();
	for (const auto button : {InputFeed::Button::Left, InputFeed::Button::Right}) InputFeed::MouseButton(button, false);
}

void TellWindow(const SDL_WindowEvent& event) {
	switch (event.event) {
	case SDL_WINDOWEVENT_MINIMIZED:
	case SDL_WINDOWEVENT_HIDDEN:
		State().isHidden = true;
		LetGo();
		break;
	case SDL_WINDOWEVENT_RESTORED:
	case SDL_WINDOWEVENT_MAXIMIZED:
	case SDL_WINDOWEVENT_SHOWN: State().isHidden = false; break;
	default: break;
	}
}

void Tell(const SDL_Event& event, Int2 screen) {
	switch (event.type) {
	case SDL_QUIT: State().wantsToQuit = true; break;
	case SDL_WINDOWEVENT: TellWindow(event.window); break;
	case SDL_MOUSEMOTION: {
		const Vec2 point =
			WindowToScreen(event.motion.windowID, screen).Point(float(event.motion.x), float(event.motion.y));
		InputFeed::MouseMove(point, {float(event.motion.xrel), -float(event.motion.yrel)});
		break;
	}
	case SDL_MOUSEBUTTONDOWN:
	case SDL_MOUSEBUTTONUP: TellButton(event.button); break;
	case SDL_MOUSEWHEEL: InputFeed::MouseScroll(event.wheel.preciseY); break;
	case SDL_KEYDOWN:
	case SDL_KEYUP: InputFeed::KeyChange(ToKey(event.key.keysym.scancode), event.type == SDL_KEYDOWN); break;
	case SDL_TEXTINPUT: InputFeed::Text(event.text.text); break;
	case SDL_FINGERDOWN:
	case SDL_FINGERMOTION:
	case SDL_FINGERUP: TellFinger(event.tfinger, screen); break;
	default: State().pads.Tell(event);
	}
}
}

void Platform::PumpEvents(Int2 screen) {
	PlatformState& state = State();
	const SDL_bool captured = Input::IsPointerCaptured() ? SDL_TRUE : SDL_FALSE;
	if (SDL_GetRelativeMouseMode() != captured) SDL_SetRelativeMouseMode(captured);
	SDL_Event event;
	while (SDL_PollEvent(&event)) Tell(event, screen);
	state.pads.Hold();
}

bool Platform::WantsToQuit() { return State().wantsToQuit; }
bool Platform::IsHidden() { return State().isHidden; }

void Platform::Pace(double picturesPerSecond) {
	constexpr double TOLERANCE = 0.1; // of a picture's time
	using Seconds = std::chrono::duration<double>;
	const auto span = [](double seconds) { return std::chrono::duration_cast<Time::duration>(Seconds(seconds)); };
	const double period = 1 / picturesPerSecond;
	Time& next = State().nextPicture;
	const Time now = std::chrono::steady_clock::now();
	if (now >= next - span(period * TOLERANCE))
		next = now;
	else
		std::this_thread::sleep_until(next);
	next += span(period);
}

Rect Platform::ScreenInWindow(Int2 window, Int2 screen) {
	const float scale = std::min(float(window.x) / float(screen.x), float(window.y) / float(screen.y));
	const Vec2 size{float(screen.x) * scale, float(screen.y) * scale};
	return {(float(window.x) - size.x) / 2, (float(window.y) - size.y) / 2, size.x, size.y};
}
