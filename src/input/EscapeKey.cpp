#include "input/EscapeKey.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/RectTransform.h"
#include "engine/frame/Clock.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"

DESCRIBE(EscapeKey, (pressesOnStart, pressesWhenAway), ())

void EscapeKey::OnFrame() {
	constexpr double RETRY_SECONDS = 0.5; // the press takes effect only in the next frame
	if (Input::WasBackPressed() || (pressesOnStart && Input::WasPressed(Key::PadStart)))
		TryPress();
	else if (pressesWhenAway && Input::IsPlayerAway() && Clock::Now() >= nextAwayPress_ && TryPress())
		nextAwayPress_ = Clock::Now() + RETRY_SECONDS;
}

bool EscapeKey::TryPress() {
	constexpr int FINGER = 3;
	const Graphic* button = Owner().Find<Graphic>();
	Canvas* canvas = button ? button->FindCanvas() : nullptr;
	const Camera* camera = canvas ? canvas->RootCamera() : nullptr;
	if (!camera) return false;
	const auto corners = button->Rectangle().WorldCorners();
	const Vec3 center = camera->ToScreen((corners[0] + corners[2]) * 0.5f);
	if (!Canvas::IsTouchable(*button, {center.x, center.y})) return false;
	InputFeed::FingerDown(FINGER, {center.x, center.y});
	InputFeed::FingerUp(FINGER);
	return true;
}
