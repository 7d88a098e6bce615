#include "engine/canvas/RawImage.h"
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "engine/render/MeshRenderer.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Scenes.h"
#include "extras/math/ColorSpaceRetro.h"
#include "extras/overlays/FilmWaving.h"
#include "extras/overlays/MaterialSetDithering.h"
#include "extras/overlays/RetroerCPU.h"
#include "extras/overlays/SampleGraph.h"
#include "extras/overlays/ScreenFaderOverlay.h"
#include "input/KeshTouchModule.h"
#include "mesh/QuadFilter.h"
#include "support/TestImages.h"

#include <gtest/gtest.h>

#include <set>

namespace {
MeshRenderer& AddQuad(std::string_view materialPath, const Ref<Texture>& texture) {
	const Ref<SceneObject> quad = SceneObject::New("quad");
	quad->SetLocalPosition({0, 0, 1});
	quad->Add<QuadFilter>();
	MeshRenderer& renderer = quad->Add<MeshRenderer>();
	renderer.materials = {Load<Material>(materialPath)->Copy()};
	renderer.materials[0]->Set(Property("_MainTex"), texture);
	return renderer;
}

Camera& AddCamera() {
	Camera& camera = SceneObject::New("camera")->Add<Camera>();
	camera.orthographic = true;
	camera.size = 0.5f;
	return camera;
}
} // namespace

TEST(ScreenFaderTest, KeepsItsAlphaAndSoNeverCoversTheScreen) {
	TestApp app;
	GlobalScreenFader::SetColor({1, 0, 0, 1});
	GlobalScreenFader::SetFade(1);
	GlobalScreenFader::updateMaterial();
	EXPECT_EQ(Scenes::FindFirst<MeshRenderer>(), nullptr) << "only reading the fade creates the overlay";

	EXPECT_EQ(GlobalScreenFader::Fade(), 0);
	KeshTouchModule::SetFaderInputEnabled(false);
	GlobalScreenFader::updateMaterial();
	EXPECT_TRUE(KeshTouchModule::globalInputEnabled());
	EXPECT_TRUE(Camera::All().empty());
	EXPECT_TRUE(Same(Scenes::FindFirst<MeshRenderer>()->materials[0]->GetVector(Property("_Color")), {1, 0, 0, 0}));
}

TEST(FilmWavingTest, DriftsVerticallyByAFewPixels) {
	AppSettings settings = TestApp::Quiet();
	settings.height = 1000;
	TestApp app(settings);
	const Ref<SceneObject> image = SceneObject::New("image");
	image->SetLocalPosition({1, 2, 3});
	image->SetLocalScale({1, 2, 1});
	image->Add<FilmWaving>();
	Bounds reached{image->LocalPosition()};
	for (int i = 0; i < 600; i++) {
		app.Step(1, 0.1);
		reached.Include(image->LocalPosition());
	}
	EXPECT_EQ(reached.extents.x + reached.extents.z, 0);
	EXPECT_GT(reached.extents.y, 0.003f);
	EXPECT_LE(reached.Max().y, 2.0075f);
	EXPECT_GE(reached.Min().y, 1.9925f);
}

TEST(DitheringTest, PatternsAQuadWithACopyOfItsMaterial) {
	TestApp app(DrawingSettings(63, 63));
	AddCamera();
	MeshRenderer& quad = AddQuad("Materials/Dithering", MakeFlatTexture(2, 2, {0.5f, 0.5f, 0.5f, 1}));
	const Ref<Material> original = quad.materials[0];
	MaterialSetDithering& dithering = quad.Owner().Add<MaterialSetDithering>();
	app.Step();
	std::set<int> levels;
	for (Color32 pixel : Graphics::Running()->Read().colors) levels.insert(pixel.r);
	EXPECT_EQ(levels.size(), 64u);
	EXPECT_NEAR(*levels.rbegin() - *levels.begin(), 0.3f * 255, 1.5f);

	Destroy(dithering);
	app.Step(2);
	EXPECT_FALSE(Alive(quad.materials[0]));
	EXPECT_TRUE(Alive(original));
}

TEST(DitheringTest, GivesARawImageACopyOfTheUiMaterial) {
	TestApp app;
	RawImage& image = RectTransform::New("overlay")->Add<RawImage>();
	const Ref<Material> shared = Load<Material>("Materials/Dithering");
	image.Owner().Add<MaterialSetDithering>().uiDitheringMaterial = shared;
	app.Step();
	EXPECT_EQ(image.material->GetFloat(Property("_Intensity")), 0.3f);
	EXPECT_EQ(shared->GetFloat(Property("_Intensity")), 0);
}

TEST(RetroerTest, AlternatesBetweenTheTwoVolumes) {
	TestApp app;
	// The second row lies halfway between the first two palette colors.
	const Ref<Texture> source =
		MakeTexture(2, 2, [](int, int y) { return ToColor(y == 0 ? Color32{255, 0, 0} : Color32{44, 24, 40}); });
	MeshRenderer& quad = AddQuad("Materials/Sprite", source);
	quad.Owner().Add<RetroerCPU>().quadRetro = &quad;
	app.Step();
	const std::vector<Color32> pixels = quad.materials[0]->GetTexture(Property("_MainTex"))->Pixels();

	Color32 red = ColorSpaceRetro::CreateRetro3DVolumes(RetroerCPU::retroPalette, 32).second->Pixels()[31];
	red.a = 255;
	EXPECT_EQ(pixels[1], red);
	EXPECT_EQ(pixels[2], (Color32{68, 36, 52, 255}));
	EXPECT_EQ(pixels[3], (Color32{20, 12, 28, 255}));
}

TEST(SampleGraphTest, DrawsThreeChannelsBackToTheLeftMargin) {
	TestApp app(DrawingSettings(100, 255)); // a tenth of the reference height: 100 pixels per second
	Camera& camera = AddCamera();
	const auto draw = [&](std::vector<float> times) {
		std::vector<Vec4> samples;
		for (float time : times) samples.push_back({0, 1, -1, time});
		app.Step();
		Graphics::Running()->DrawCameras();
		ZELGL::Lines::Start(camera);
		ZELGL::Lines::Render(samples, 205, 500, 100, 5, true);
		ZELGL::Lines::End();
		return Graphics::Running()->Read().colors;
	};
	const std::vector<Color32> frame = draw({4, 4.5f, 4.8f, 5});
	for (int y : {20, 80, 110}) {
		EXPECT_NEAR(frame[y * 100 + 42].r, 230, 1) << y;
		EXPECT_NEAR(frame[y * 100 + 88].r, 230, 1) << y;
		EXPECT_EQ(frame[y * 100 + 38].r + frame[y * 100 + 92].r, 0) << y;
	}
	EXPECT_EQ(draw({4.5f, 5})[20 * 100 + 60].r, 0) << "too few samples";
}
