// The compositor's effects, grabbed text, and the small overlay effects.
#include "core/helpers/ZELEng.h"
#include "engine/objects/EnumNames.h"
#include "engine/platform/Screen.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Resources.h"
#include "extras/compositing/Compositor.h"
#include "extras/compositing/CompositorRenderer.h"
#include "extras/compositing/CompositorTextGrabber.h"
#include "extras/overlays/MaterialSetDithering.h"
#include "extras/overlays/RetroerCPU.h"
#include "extras/overlays/SampleGraph.h"
#include "mesh/QuadFilter.h"
#include "pictures/Cells.h"
#include "support/TestImages.h"

using namespace Compositing;

namespace {
// Shows the texture pixel for pixel.
MeshRenderer& Show(SceneObject& world, Camera& camera, const Ref<Texture>& texture,
				   std::string_view materialPath = "Materials/Sprite") {
	camera.orthographic = true;
	// With half the pixel height as its size, the camera sees one world unit per pixel, so a quad
	// scaled to the texture's width and height comes out 1:1. For a view 236 pixels high the size
	// is 118.
	camera.size = camera.PixelHeight() / 2.0f;
	const Ref<SceneObject> quad = SceneObject::New("quad", &world);
	quad->SetLocalPosition({0, 0, 1});
	quad->SetLocalScale({float(texture->Width()), float(texture->Height()), 1});
	quad->Add<QuadFilter>();
	MeshRenderer& renderer = quad->Add<MeshRenderer>();
	// The texture goes into a copy, so the loaded material keeps its own _MainTex and several
	// cells can show different images through the same path.
	renderer.materials = {Load<Material>(materialPath)->Copy()};
	renderer.materials[0]->Set(Property("_MainTex"), texture);
	return renderer;
}

// The lambda holds only references to the texture, which may be a temporary as in the glow row
// below, so it must not be run after Add has returned.
void AddImage(Cells& cells, std::string_view name, const Ref<Texture>& texture) {
	cells.Add(name, [&](SceneObject& world, Camera& camera) { Show(world, camera, texture); });
}

// Hues from dark to light, behind a disc, a square, and two thin lines.
Ref<Texture> TestCard(int width, int height) {
	// Shapes are placed in fractions of the size. The first match wins, so the disc and the square
	// cover the lines and the lines cover the hues.
	return MakeTexture(width, height, [&](int x, int y) {
		const Vec2 at{float(x) / width, float(y) / height};
		if (Distance(at, {0.3f, 0.45f}) < 0.15f) return Color{1, 1, 1, 1};
		if (Rect{0.58f, 0.52f, 0.26f, 0.26f}.Contains(at)) return Color{0.04f, 0.04f, 0.04f, 1};
		// Halving x and y first makes the lines two pixels thick: at width 232, x / 2 equals 58
		// for x = 116 and 117.
		if (x / 2 == width / 4 || y / 2 == height / 12) return Color{1, 0.9f, 0.3f, 1};
		// A cosine that runs through one full turn over the width, between 0.1 and 1, scaled by
		// the height. The three channels are a third of a turn apart, so the hue goes round once.
		const auto channel = [&](float phase) { return at.y * (0.55f + 0.45f * Cos(6.283f * (at.x - phase))); };
		return Color{channel(0), channel(1 / 3.0f), channel(2 / 3.0f), 1};
	});
}

Ref<Texture> Gradient() {
	return MakeTexture(64, 2, [](int x, int) {
		const float t = x / 63.0f;
		return Color{t * t * 1.6f, t * t * t, Sqrt(t), 1};
	});
}

// Picks parameters strong enough for each effect to be seen on the test card. The range checks
// compare enumerators, so they depend on the order in which EffectType declares them.
Vec4 TellingParameters(EffectType type) {
	using enum EffectType;
	if (type == BrightnessContrast) return {1.3f, 1.8f, 1, 1};
	if (type == Gamma) return {2.2f, 2.2f, 2.2f, 1};
	if (type == Scale) return {0.5f, 0.75f, 1, 1};
	if (type >= EdgeDetect && type <= EdgeDetectHorizontal) return {2, 1, 1, 1};
	if (type >= ThresholdUp && type <= Clip) return {0.4f, 1, 1, 1};
	const float limit = Effect{type}.Limits().x;
	// The remaining effects go by the first component of their limits: 100 gives 14, 30 gives 6,
	// and other values give 1.
	return {limit == 100 ? 14.0f : limit == 30 ? 6.0f : 1.0f, 1, 1, 1};
}

// A word over its own colored glow.
Ref<Texture> WithGlow(const Ref<Texture>& word) {
	// The nodes refer to each other by name: the word is dilated, blurred, and colored through the
	// gradient, then screened with the sharp word. Dilating first lets the glow reach beyond the
	// strokes.
	Composition title("title");
	for (const char* source : {"word", "gradient"}) title.AddEffect(source);
	title.Link("word", word);
	title.Link("gradient", Gradient());
	title.AddEffect("dilate", Effect{EffectType::Dilate, {5, 5, 1, 1}});
	title.Link("dilate", {"word"});
	title.AddEffect("blur", CompositeHelpers::Blur2D(25, 9));
	title.Link("blur", {"dilate"});
	title.AddEffect("tint", Effect{EffectType::MixGradient, {0.7f, 1, 1, 1}});
	title.Link("tint", {"blur", "gradient"});
	title.AddEffect("result", EffectType::MixScreen);
	title.Link("result", {"word", "tint"});
	return Compositor::Render(title, "result");
}

const PictureSheet compositor("compositor", [](SheetApp& app) {
	constexpr int WIDTH = 232, HEIGHT = 236;
	ZELEng::Inst("Prefabs/Compositing/CompositorRenderer");
	const Ref<Texture> card = TestCard(WIDTH, HEIGHT),
					   stripes = MakeTexture(WIDTH, HEIGHT, [](int x, int y) {
						   // Diagonal bands, 30 pixels wide along x: a sum of 29 gives the dark
						   // blue, 30 the tan.
						   return (x + y) / 30 % 2 ? Color{0.7f, 0.5f, 0.3f, 1} : Color{0.15f, 0.2f, 0.4f, 1};
					   });
	Cells cells(app, 8, 4);
	// Running up to Last gives each effect a cell without a list to maintain, as long as the 8 by
	// 4 grid has room for them.
	for (int i = 0; i < int(EffectType::Last); i++) {
		const Effect effect{EffectType(i), TellingParameters(EffectType(i))};
		// Two inputs are passed whatever the effect. MixGradient gets the color ramp as its second
		// one, since stripes would not show a mapping from brightness to color.
		const Ref<Texture> inputs[] = {card, effect.effectType == EffectType::MixGradient ? Gradient() : stripes};
		Ref<Texture> result;
		CompositorRenderer::Render(result, {&effect, 1}, inputs);
		AddImage(cells, NameOf(effect.effectType), result);
	}
	app.Step();
	app.Save();
});

const PictureSheet textGrabber("text-grabber", [](SheetApp& app) {
	app.ExpectError("obsolete, LOCALIZATION disabled");
	ZELEng::Inst("Prefabs/Compositing/CompositorRenderer");
	const auto grab = [](int halving) {
		CompositorTextGrabber& grabber = CompositorTextGrabber::instanceCreate();
		grabber.Setup(1400);
		grabber.SetGridSize(2, 60);
		for (const char* text : {"STAGE 7", "Flying", "1024"}) grabber.AddText(text, 100);
		return grabber.RenderAndGrab({80, 30}, halving);
	};
	const std::vector<Ref<Texture>> words = grab(0), halved = grab(1);
	// One row for each treatment of the words: as grabbed, at half size, and with the glow.
	Cells cells(app, 3, 3);
	for (const Ref<Texture>& word : words) AddImage(cells, "grabbed", word);
	for (const Ref<Texture>& word : halved) AddImage(cells, "at half size", word);
	for (const Ref<Texture>& word : words) AddImage(cells, "composed with a glow", WithGlow(word));
	app.Step();
	app.Save();
});

const PictureSheet overlays("retro-and-dithering", [](SheetApp& app) {
	const Ref<Texture> card = TestCard(500, 500);
	Cells cells(app, 3, 2);
	AddImage(cells, "original", card);
	cells.Add("retro palette", [&](SceneObject& world, Camera& camera) {
		world.Add<RetroerCPU>().quadRetro = &Show(world, camera, card);
	});
	cells.Add("the middle of a dithered screen", [&](SceneObject& world, Camera& camera) {
		// The card is as large as the screen and shown pixel for pixel, so the smaller cell cuts
		// out its middle.
		const Ref<Texture> screen = TestCard(Screen::Width(), Screen::Height());
		Show(world, camera, screen, "Materials/Dithering").Owner().Add<MaterialSetDithering>();
	});
	app.Step();
	// The cameras are drawn by hand so that the lines can be put on top of the finished picture
	// before it is saved.
	Graphics::Running()->DrawCameras();

	std::vector<Vec4> samples;
	// About 250 samples of four curves: a sine, a faster sine that grows with time, a square wave
	// that flips every half second, and a ramp from 0 to 5.
	for (float time = 0; time < 5; time += 0.02f)
		samples.push_back({Sin(time * 4), Sin(time * 9) * time / 5, float(int(time * 2) % 2), time});
	ZELGL::Lines::Start(*Camera::All().front());
	ZELGL::Lines::Render(samples, 250, 350, 130, 5, true);
	ZELGL::Lines::End();
	app.Save();
});
} // namespace
