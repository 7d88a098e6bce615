#include "input/EscapeKey.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/RectTransform.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"

DESCRIBE(EscapeKey, (), ())

void EscapeKey::OnFrame() {
	constexpr int FINGER = 3;
	if (!Input::WasPressed(Key::Escape)) return;
	const Graphic* button = Owner().Find<Graphic>();
	Canvas* canvas = button ? button->FindCanvas() : nullptr;
	const Camera* camera = canvas ? canvas->RootCamera() : nullptr;
	if (!camera) return;
	const auto corners = button->Rectangle().WorldCorners();
	const Vec3 middle = camera->ToScreen((corners[0] + corners[2]) * 0.5f);
	if (!Canvas::IsTouchable(*button, {middle.x, middle.y})) return;
	InputFeed::FingerDown(FINGER, {middle.x, middle.y});
	InputFeed::FingerUp(FINGER);
}
