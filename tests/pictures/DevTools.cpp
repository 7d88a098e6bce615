// One sheet for each developer scene, named "dev-<scene>".
#include "pictures/Pictures.h"
#include "support/GameDevScenes.h"

namespace {
// Runs the scene for a while, presses a button if one is named, and saves the screen.
void Draw(SheetApp& app, std::string_view scene, std::string_view button = {}) {
	DevScenes::Open(app, scene);
	// Thirty frames let the scene settle before the button is pressed, and five more let the
	// result of the press appear.
	app.Step(30);
	// Scenes without a named button skip the tap but still run all 35 frames.
	if (!button.empty()) DevScenes::Tap(app, button);
	app.Step(5);
	app.Save();
}

// Opens the scene, taps "Screen" and drags from one point to the other. The picture is taken right
// after the drag, without further frames from here.
void DrawDrag(SheetApp& app, std::string_view scene, Vec2 from, Vec2 to) {
	DevScenes::Open(app, scene);
	DevScenes::Tap(app, "Screen");
	DevScenes::Drag(app, from, to);
	app.Save();
}

// Each entry pairs the sheet's name, with the scene in lower case, with a lambda that passes the
// scene's exact name: "CubeBaker" becomes "dev-cubebaker". The third argument of Draw is the
// button to press.
const PictureSheet sheets[] = {
	{"dev-anisotropy", [](SheetApp& app) { Draw(app, "Anisotropy", "BakeOne"); }},
	{"dev-cubebaker", [](SheetApp& app) { Draw(app, "CubeBaker"); }},
	{"dev-flares", [](SheetApp& app) { Draw(app, "Flares"); }},
	{"dev-flatnormals", [](SheetApp& app) { Draw(app, "FlatNormals"); }},
	{"dev-fontbaker", [](SheetApp& app) { Draw(app, "FontBaker", "Render"); }},
	{"dev-lablights", [](SheetApp& app) { Draw(app, "LabLights"); }},
	{"dev-lightplane", [](SheetApp& app) { Draw(app, "LightPlane"); }},
	{"dev-menu", [](SheetApp& app) { Draw(app, "Menu"); }},
	{"dev-motion", [](SheetApp& app) { Draw(app, "Motion"); }},
	{"dev-pointerevents", [](SheetApp& app) { DrawDrag(app, "PointerEvents", {900, 400}, {1200, 600}); }},
	{"dev-renderlayers", [](SheetApp& app) { Draw(app, "RenderLayers"); }},
	{"dev-scanlines", [](SheetApp& app) { Draw(app, "Scanlines"); }},
	{"dev-screenshots", [](SheetApp& app) { Draw(app, "Screenshots", "Grab"); }},
	{"dev-spiral", [](SheetApp& app) { Draw(app, "Spiral"); }},
	{"dev-splitlines", [](SheetApp& app) { DrawDrag(app, "SplitLines", {960, 700}, {100, 700}); }},
	{"dev-status", [](SheetApp& app) { Draw(app, "Status"); }},
	{"dev-wordbaker", [](SheetApp& app) { Draw(app, "WordBaker", "Bake"); }},
};
} // namespace
