/*
 * Builds an interface scene by hand: an orthographic camera, a canvas that draws through it, a
 * striped backdrop and, above that, an instance of the loaded elements. The page is made visible,
 * its sliders are moved and its update is ticked for 60 frames before the first picture. Then the
 * buttons get a press for the second one.
 */
#include "core/runtime/Tick.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/RawImage.h"
#include "engine/render/Camera.h"
#include "engine/resources/Resources.h"
#include "pictures/Pictures.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/graphics/UIButtonLook.h"
#include "ui/screens/GUI_Base.h"
#include "ui/screens/PanelManager.h"

// Every element of the kit, at rest and pressed, over a backdrop as bright as a tunnel can be.
static void DrawKit(SheetApp& app) {
	Camera& camera = SceneObject::New("GUI camera")->Add<Camera>();
	camera.orthographic = true;
	camera.background = {0.02f, 0.07f, 0.09f, 1};
	const Ref<RectTransform> screen = RectTransform::New("GUI");
	screen->Add<Canvas>().camera = &camera;

	RawImage& backdrop = RectTransform::New("backdrop", screen.Get())->Add<RawImage>();
	const Ref<Texture> stripes = New<Texture>(64, 1);
	// Every eighth texel is orange, at x = 3, 11, 19 and so on; between them green rises from 0.12
	// to 0.246.
	for (int x = 0; x < 64; x++)
		stripes->SetPixel(x, 0, x % 8 == 3 ? Color{0.9f, 0.55f, 0.2f, 1} : Color{0.03f, 0.12f + 0.002f * x, 0.14f, 1});
	stripes->Apply();
	backdrop.SetTexture(stripes);

	const Ref<SceneObject> object = Instantiate(*Load<SceneObject>("../tests/pictures/Elements"), screen.Get());
	auto* page = object->Find<GUI_Base>();
	page->InitialForceEnable();
	app.Step(2);
	for (UIControlSlider* slider : object->AllBelow<UIControlSlider>()) slider->SetValue01(0.7f);
	page->RestoreVisibility();
	for (int i = 0; i < 60; i++) {
		page->OnUpdateTick(1 / 60.0f);
		app.Step();
	}
	app.Save();
	PointerData finger;
	// No release follows, so the buttons are still held down in the picture.
	for (UIButtonLook* button : object->AllBelow<UIButtonLook>()) button->OnPointerDown(finger);
	app.Step();
	app.Save("pressed");
}

static const PictureSheet sheet("kit", &DrawKit);
