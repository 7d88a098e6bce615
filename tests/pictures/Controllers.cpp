/*
 * Builds a GUI with two rows of the same four controllers, then feeds touches to the lower row so
 * that both states fit into one picture. The event system and touch module must exist before the
 * fingers go down.
 */
#include "engine/canvas/Canvas.h"
#include "engine/input/InputFeed.h"
#include "engine/render/Camera.h"
#include "extras/controllers/InputManager.h"
#include "input/KeshTouchModule.h"
#include "pictures/Pictures.h"

// The four visible on-screen controllers over an invisible clicker: at rest above, and below under a finger each.
static void DrawControllers(SheetApp& app) {
	using enum ControllerType;
	Camera& camera = SceneObject::New("GUI camera")->Add<Camera>();
	camera.orthographic = true;
	camera.background = {0.03f, 0.12f, 0.15f, 1};
	const Ref<RectTransform> screen = RectTransform::New("GUI");
	screen->Add<Canvas>().camera = &camera;
	screen->Add<Raycaster>();
	const Ref<SceneObject> input = SceneObject::New("input");
	input->Add<EventSystem>();
	input->Add<KeshTouchModule>();

	const ControllerType types[] = {Joystick, Button, Ring, Scratcher};
	// Column 3 of row 1 is centered at (1620, 300).
	const auto centerOf = [](int column, int row) { return Vec2{300 + 440.0f * column, 780 - 480.0f * row}; };
	InputManager::createController(InvisClicker, "clicker", *screen);
	for (int row = 0; row < 2; row++)
		for (int column = 0; column < 4; column++) {
			const Ref<RectTransform> controller = InputManager::createController(types[column], "sample", *screen);
			// With zero anchors and a central pivot, the anchored position is the controller's
			// center, so centerOf can place the fingers as well.
			controller->SetAnchors({}, {});
			controller->SetPivot({0.5f, 0.5f});
			controller->SetAnchoredPosition(centerOf(column, row));
		}
	app.Step(2);
	for (int finger = 0; finger < 4; finger++) InputFeed::FingerDown(finger, centerOf(finger, 1) + Vec2{0, 60});
	// The press gets a frame of its own before the fingers move, so the controllers see a drag
	// from 60 above the center to 70 right and 50 up.
	app.Step();
	for (int finger = 0; finger < 4; finger++) InputFeed::FingerMove(finger, centerOf(finger, 1) + Vec2{70, 50});
	app.Step(2);
	app.Save();
}

static const PictureSheet sheet("controllers", &DrawControllers);
