// Every outline that a vector graphic can draw.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Text.h"
#include "engine/render/Camera.h"
#include "engine/render/Layers.h"
#include "engine/resources/Resources.h"
#include "extras/vectors/EngUI_Graphic_Vector.h"
#include "persistence/GameRuntimeSetup.h"
#include "pictures/Pictures.h"

// With both anchors in the parent's middle, the size delta is the plain size and the position
// counts from that middle.
static Ref<RectTransform> NewRect(SceneObject& parent, Vec2 center, Vec2 size) {
	Ref<RectTransform> rect = RectTransform::New("rect", &parent);
	rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
	rect->SetSizeDelta(size);
	rect->SetAnchoredPosition(center);
	return rect;
}

static void AddVector(SceneObject& screen, const char* name, ColorSet color, Vec2 center, Vec2 size) {
	const Ref<RectTransform> rect = NewRect(screen, center, size);
	// Inactive until the fields are filled in, so the graphic first wakes with its name, colour
	// and line width in place.
	rect->SetActive(false);
	auto& graphic = rect->Add<EngUI_Graphic_Vector>();
	graphic.vectorName = name;
	graphic.vecColor = color;
	graphic.lineWidth = 14;
	rect->SetActive(true);

	// Centred 35 below the graphic's lower edge: a graphic at height 160 and 170 tall has its
	// label at 40.
	Text& label = NewRect(screen, center - Vec2{0, size.y / 2 + 35}, {220, 30})->Add<Text>();
	label.SetFontSize(22);
	label.SetText(name);
}

static const PictureSheet sheet("vectors", [](SheetApp& app) {
	Camera& camera = SceneObject::New("GUI camera")->Add<Camera>();
	camera.Owner().layer = Layers::Index("UI");
	camera.orthographic = true;
	camera.background = {5 / 255.0f, 18 / 255.0f, 22 / 255.0f, 1};
	GameRuntimeSetup::SetGuiCamera(&camera);
	const Ref<RectTransform> screen = RectTransform::New("GUI");
	screen->Add<Canvas>().camera = &camera;
	// Both prefabs must exist before the first graphic is activated.
	Instantiate(*Load<SceneObject>("Prefabs/Vectors/UIVectorSetups"));
	Instantiate(*Load<SceneObject>("Prefabs/Vectors/EngUI_Manager"));

	AddVector(*screen, "pellucor", ColorSet::Metallic, {0, 400}, {1200, 150});
	// One colour per row of eight. The 23 names use three rows; a 25th would need a fourth colour.
	const ColorSet rowColors[] = {ColorSet::Lime, ColorSet::Brown, ColorSet::Purple2};
	int i = 0;
	for (const char* name :
		 {"logo",    "corners",  "cornerswide", "distantwalls", "siderails", "stripes",   "stripeswider", "circle",
		  "line",    "lineB",    "triangle",    "triangleB",    "square",    "squareB",   "pentagon",     "pentagonB",
		  "hexagon", "hexagonB", "octagon",     "octagonB",     "circleLow", "circleMed", "circlehi"}) {
		// Columns run from -805 to 805, centred on the screen. Name 9 is in column 1 of row 1, at
		// (-575, -100).
		AddVector(*screen, name, rowColors[i / 8], {float(i % 8) * 230 - 805, 160 - float(i / 8) * 260}, {170, 170});
		i++;
	}
	app.Step(3);
	app.Save();
});
