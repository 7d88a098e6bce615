// Panels with holes cut into them, at two moments of their animation.
#include "engine/canvas/Canvas.h"
#include "engine/render/Camera.h"
#include "engine/resources/Resources.h"
#include "extras/cutouts/UIBooleanHandler.h"
#include "pictures/Pictures.h"
#include "ui/screens/GUI_Base.h"

static const PictureSheet sheet("cutouts", [](SheetApp& app) {
	Camera& camera = SceneObject::New("GUI camera")->Add<Camera>();
	camera.orthographic = true;
	camera.background = {5 / 255.0f, 18 / 255.0f, 22 / 255.0f, 1};
	const Ref<RectTransform> screen = RectTransform::New("GUI");
	screen->Add<Canvas>().camera = &camera;
	Instantiate(*Load<SceneObject>("Prefabs/Flares"));
	Instantiate(*Load<SceneObject>("../tests/pictures/CutOutLoops"));
	const Ref<SceneObject> panels = Instantiate(*Load<SceneObject>("../tests/pictures/CutOuts"), screen.Get());

	auto* page = panels->Find<GUI_Base>();
	page->InitialForceEnable();
	app.Step(2);
	// Visibility is restored only after two frames in the forced state, and the animation is timed
	// from here.
	page->RestoreVisibility();
	for (const char* moment : {"", "later"}) {
		// Four rounds of a quarter second pass before each picture, so the two show the page one
		// and two seconds into its animation.
		for (int i = 0; i < 4; i++) {
			// The page, the cut-out handlers and the engine are advanced separately, with the same
			// quarter second for the page and the engine.
			page->OnUpdateTick(0.25f);
			for (UIBooleanHandler* handler : panels->AllBelow<UIBooleanHandler>()) handler->UpdateAnimation();
			app.Step(1, 0.25);
		}
		app.Save(moment);
	}
});
