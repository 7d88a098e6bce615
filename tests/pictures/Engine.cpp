// One of everything that the engine draws.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/RawImage.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ShaderPrograms.h"
#include "engine/render/SkinnedRenderer.h"
#include "engine/resources/Resources.h"
#include "palette/TextureGenerator.h"
#include "pictures/Cells.h"
#include "pictures/Shape.h"
#include "ui/graphics/UIEffectBase.h"

namespace {
// Makes a new material for each call, so callers can change it freely. Materials with a higher
// queue are drawn later, which the blend and depth scenes rely on.
Ref<Material> Surface(std::string_view program, Blend blend, Depth depth, int queue = 2000) {
	const Ref<Material> material = New<Material>();
	material->program = FindShaderProgram(program, "");
	material->blend = blend;
	material->depth = depth;
	material->queue = queue;
	return material;
}

Ref<Material> Flat(Color color, Blend blend = Blend::None, Depth depth = Depth::Write, int queue = 2000) {
	const Ref<Material> material = Surface("plain", blend, depth, queue);
	material->Set(Property("_Color"), color);
	return material;
}

// Returns the object so that the caller can still turn it or move it to another layer.
SceneObject& Show(SceneObject& world, const Ref<Mesh>& mesh, const Ref<Material>& material, Vec3 at = {}) {
	SceneObject& object = *SceneObject::New("thing", &world);
	object.SetLocalPosition(at);
	object.Add<MeshFilter>().mesh = mesh;
	object.Add<MeshRenderer>().materials = {material};
	return object;
}

// The corners run from the lower left by way of the upper left, and this winding decides which
// side counts as the back in ShowCulling.
Ref<Mesh> Square(float half) {
	Shape square;
	square.Quad({.position = {-half, -half, 0}, .uv = {0, 0}}, {.position = {-half, half, 0}, .uv = {0, 1}},
				{.position = {half, half, 0}, .uv = {1, 1}}, {.position = {half, -half, 0}, .uv = {1, 0}});
	return square.Make();
}

// Two squares that overlap, over a bright and a dark half.
void ShowBlend(SceneObject& world, Blend blend) {
	// The square reaches from x = -2 to 0, so its right edge splits the view into the bright half
	// and the dark background.
	Show(world, Square(1), Flat({0.3f, 0.45f, 0.5f, 1}), {-1, 0, 3});
	// Neither square uses depth and both are at the same distance, so the queues 3000 and 3001
	// alone put the blue one over the orange one.
	Show(world, Square(0.7f), Flat({0.9f, 0.4f, 0.1f, 0.6f}, blend, Depth::None, 3000), {-0.3f, 0.3f, 2.5f});
	Show(world, Square(0.7f), Flat({0.1f, 0.5f, 0.9f, 0.6f}, blend, Depth::None, 3001), {0.3f, -0.3f, 2.5f});
}

void ShowDepth(SceneObject& world, Depth depth) {
	Show(world, Square(0.8f), Flat({0.2f, 0.6f, 0.5f, 1}), {-0.4f, 0, 3});
	// Drawn after the first square, so it is the depth mode that decides whether its far half is
	// hidden.
	Show(world, Square(0.8f), Flat({0.7f, 0.2f, 0.4f, 1}, Blend::None, depth, 2100), {0.4f, 0, 3})
		.SetLocalRotation(Euler({0, 50, 0})); // one half lies behind the other square
	// Drawn last, farther back at 3.3, and it only tests. The tilted square can hide it only if it
	// wrote its depth, which tells Write from Test.
	Show(world, Square(0.4f), Flat({0.9f, 0.8f, 0.3f, 1}, Blend::None, Depth::Test, 2200), {0.6f, 0.2f, 3.3f});
}

void ShowCulling(SceneObject& world) {
	// The columns are the two sides of a square, the second turned by 180 degrees; the rows are
	// without culling above and with it below. One of the lower two should be missing.
	for (int side = 0; side < 2; side++)
		for (bool cull : {false, true}) {
			const Ref<Material> material = Flat(cull ? Color{0.8f, 0.3f, 0.2f, 1} : Color{0.2f, 0.6f, 0.7f, 1});
			material->cullBack = cull;
			Show(world, Square(0.4f), material, {side ? 0.6f : -0.6f, cull ? -0.5f : 0.5f, 2.5f})
				.SetLocalRotation(Euler({0, side * 180.0f, 0}));
		}
}

void ShowCapsule(SceneObject& world) {
	Shape capsule;
	capsule.Capsule();
	SceneObject& beam = *SceneObject::New("beam", &world);
	auto& renderer = beam.Add<SkinnedRenderer>();
	renderer.mesh = capsule.Make();
	const Ref<Material> light = Load<Material>("Materials/FreeLaser")->Copy();
	light->Set(Property("_LaserTex"),
			   TextureGenerator::GetTextureByColor4Type(ColorSet::Lime, LightningCurve::Laser1).texture);
	renderer.materials = {light};
	// The two bones are the ends of the beam, pushed in the order left, right, because a skinned
	// mesh refers to its bones by index.
	for (Vec3 end : {Vec3{-1.4f, -0.5f, 3}, Vec3{1.4f, 0.6f, 3}}) {
		const Ref<SceneObject> bone = SceneObject::New("bone", &beam);
		bone->SetLocalPosition(end);
		// Both bones look along the line between the ends, (2.8, 1.1, 0). The up vector is at a
		// right angle to it: 2.8 * 1.1 - 1.1 * 2.8 = 0.
		bone->SetLocalRotation(LookRotation({2.8f, 1.1f, 0}, {1.1f, -2.8f, 0}));
		// The left end is twice as thick as the right one, so the beam tapers.
		bone->SetLocalScale(Vec3::One * (end.x < 0 ? 0.6f : 0.3f));
		renderer.bones.push_back(bone);
	}
}

// Dark glass that reflects its surroundings: red from the left, blue from the right.
void ShowLitCube(SceneObject& world) {
	const Ref<Texture> around = New<Texture>(4, 4);
	// Columns 0 and 1 of the four become red, columns 2 and 3 blue, in all rows.
	for (int i = 0; i < 16; i++)
		around->SetPixel(i % 4, i / 4, i % 4 < 2 ? Color{1, 0.1f, 0.15f, 1} : Color{0.1f, 0.3f, 1, 1});
	around->Apply();
	Shape cube;
	cube.Box(Vec3::One);
	const Ref<Material> glass = Surface("solid", Blend::None, Depth::Write);
	glass->Set(Property("_LaserTex"),
			   TextureGenerator::GetTextureByColor4Type(ColorSet::Gray, LightningCurve::Laser4).texture);
	glass->Set(Property("_AmbTex"), around);
	// Turned by 45 degrees, the cube points an edge at the camera and shows one face to each side.
	Show(world, cube.Make(), glass, {0, -0.2f, 4}).SetLocalRotation(Euler({-25, 45, 0}));
}

// Three stacked cameras: the second sees only layer 8 and doesn't clear, the third clears a corner of the screen.
void ShowCameras(SceneObject& world, Camera& camera) {
	camera.cullingMask = 1;
	Show(world, Square(0.8f), Flat({0.2f, 0.6f, 0.5f, 1}), {-0.4f, 0, 3});
	// It is farther away than the first square, so their overlap tells whether the second camera
	// respects the depth left by the first.
	Show(world, Square(0.8f), Flat({0.7f, 0.2f, 0.4f, 1}), {0.4f, 0, 4}).layer = 8;
	for (int i = 1; i <= 2; i++) {
		Camera& next = SceneObject::New("next", &world)->Add<Camera>();
		// All three cameras share one target, and their depth values set the order in which they
		// draw to it.
		next.target = camera.target;
		next.depth = float(i);
		next.cullingMask = i == 1 ? 1 << 8 : 1;
		next.clear = i == 1 ? Camera::Clear::Nothing : Camera::Clear::Color;
		next.background = {0.1f, 0.1f, 0.3f, 1};
		// The third camera covers 0.7 to 0.95 of the width and 0.65 to 0.95 of the height, and
		// draws the layer 0 square again in there.
		if (i == 2) next.rect = {0.7f, 0.65f, 0.25f, 0.3f};
	}
	camera.SetEnabled(true);
}

// Shows a copy of the page with this name. If no page has it, the cell stays empty.
void ShowPage(SceneObject& world, Camera& camera, std::string_view name) {
	const Ref<SceneObject> pages = Load<SceneObject>("../tests/pictures/Engine");
	for (const Ref<SceneObject>& page : pages->Children())
		if (page->name == name) {
			const Ref<SceneObject> shown = Instantiate(*page, &world);
			// The copied canvas has to be pointed at the cell's own camera.
			shown->Find<Canvas>()->camera = &camera;
			for (UIEffectBase* effect : shown->AllBelow<UIEffectBase>()) effect->SetCurVisualPower(1);
			if (RawImage* tiles = shown->FindBelow<RawImage>(); tiles && name == "Images") {
				// A checkerboard of 2 by 2 pixels, with the dark color on one diagonal. Repeat
				// lets it tile where the image's coordinates go beyond 1.
				const Ref<Texture> texture = New<Texture>(2, 2);
				const Color32 colors[] = {{30, 90, 120, 255}, {10, 30, 40, 255}, {10, 30, 40, 255}, {120, 50, 90, 255}};
				texture->SetPixels(std::span(colors));
				texture->SetWrapMode(Texture::Wrap::Repeat);
				texture->Apply();
				tiles->SetTexture(texture);
			}
		}
}

const PictureSheet engine("engine", [](SheetApp& app) {
	// The 15 scenes below fill the 5 by 3 grid exactly, so another one needs a larger grid.
	Cells cells(app, 5, 3);
	using World = SceneObject;
	cells.Add("blend none", [](World& world, Camera&) { ShowBlend(world, Blend::None); });
	cells.Add("blend soft", [](World& world, Camera&) { ShowBlend(world, Blend::Soft); });
	cells.Add("blend darken", [](World& world, Camera&) { ShowBlend(world, Blend::Darken); });
	cells.Add("blend alpha", [](World& world, Camera&) { ShowBlend(world, Blend::Alpha); });
	cells.Add("blend multiply", [](World& world, Camera&) { ShowBlend(world, Blend::Multiply); });
	cells.Add("depth none", [](World& world, Camera&) { ShowDepth(world, Depth::None); });
	cells.Add("depth test", [](World& world, Camera&) { ShowDepth(world, Depth::Test); });
	cells.Add("depth write", [](World& world, Camera&) { ShowDepth(world, Depth::Write); });
	cells.Add("cull none / back", [](World& world, Camera&) { ShowCulling(world); });
	cells.Add("layers and cameras", ShowCameras);
	cells.Add("skinned capsule", [](World& world, Camera&) { ShowCapsule(world); });
	cells.Add("lit from two sides", [](World& world, Camera&) { ShowLitCube(world); });
	cells.Add("text", [](World& world, Camera& camera) { ShowPage(world, camera, "Texts"); });
	cells.Add("nested canvases", [](World& world, Camera& camera) { ShowPage(world, camera, "Nested"); });
	cells.Add("images", [](World& world, Camera& camera) { ShowPage(world, camera, "Images"); });
	app.Step(2);
	app.Save();
});
} // namespace
