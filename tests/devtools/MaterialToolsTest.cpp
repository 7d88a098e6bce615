/*
 * Checks the developer tools that bake cube maps, preview materials and render fonts. Tests that
 * look at drawn pixels use a DrawingApp, while those that only need calculated values or material
 * properties get by with a TestApp. Most work on the tool found in its developer scene, and the
 * rest add it to a new object and call it directly. Where a tool runs twice, a reference taken
 * before the second run shows whether its result was replaced or reused.
 */
#include "DrawingApp.h"
#include "devtools/FontBaker.h"
#include "devtools/MaterialPreviews.h"
#include "devtools/ReflectionCubeBaker.h"
#include "engine/resources/Scenes.h"
#include "palette/TextureGenerator.h"
#include "support/GameDevScenes.h"

#include <gmock/gmock.h>

TEST(CubeBakerTest, BothWaysOfBakingSeeEachSolidInItsDirection) {
	DrawingApp app;
	DevScenes::Open(app, "CubeBaker");
	const ReflectionCubeBaker& baker = *Scenes::FindFirst<ReflectionCubeBaker>();
	EXPECT_FALSE(baker.cam->IsEnabled());
	EXPECT_EQ(baker.cam->target, nullptr);
	const Ref<Texture> baked = baker.update6FacesMat->GetTexture(Property("_Cube"));
	// One cube comes from the material and the other from the baker's own list, and the same
	// lookups must hold for both. Each solid's position serves as the direction to look in.
	for (const CubeMap* cube : {dynamic_cast<CubeMap*>(baked.Get()), baker.cubes[0].Get()}) {
		const auto seen = [&](std::string_view solid) { return cube->Lookup(DevScenes::Find(solid).Position()); };
		EXPECT_GT(seen("Right").r, 2 * seen("Right").g);
		EXPECT_GT(seen("Left").g, 2 * seen("Left").r);
		EXPECT_GT(seen("Above").g, 2 * seen("Above").b);
		EXPECT_GT(seen("Behind").b, 2 * seen("Behind").r);
		EXPECT_EQ(ToColor32(cube->Lookup({0, 0, 1})), (Color32{0, 0, 0, 255})) << "the mirrors are on another layer";
	}
}

TEST(CubeBakerTest, FieldOfViewFlipsAndLookupFix) {
	TestApp app;
	ReflectionCubeBaker& baker = SceneObject::New()->Add<ReflectionCubeBaker>();
	baker.setupCam(64);
	// The angle is about 2 * atan(63.5 / 64), a little narrower than the 90 degrees that a cube
	// face spans.
	EXPECT_NEAR(baker.cam->fieldOfView, 89.55f, 0.01f);

	std::vector<Color32> image{{1}, {2}, {3}, {4}, {5}, {6}}; // two wide
	ReflectionCubeBaker::flipY(image, 2, 3);
	EXPECT_EQ(image, (std::vector<Color32>{{5}, {6}, {3}, {4}, {1}, {2}}));
	// The flips work in place, so this one starts from the result of flipY. Together they reverse
	// the whole image.
	ReflectionCubeBaker::flipX(image, 2, 3);
	EXPECT_EQ(image, (std::vector<Color32>{{6}, {5}, {4}, {3}, {2}, {1}}));

	// The two components of greatest magnitude stay as they are, and x shrinks by 63/64, from 64
	// to 63.
	EXPECT_TRUE(Same(ReflectionCubeBaker::fix_cube_lookup({64, -128, 128}), {63, -128, 128}));
}

TEST(MaterialPreviewsTest, LightsReachTheMaterialInLabAndNegativeValuesBecomeZero) {
	TestApp app;
	Update_iPad_Materials& tool = SceneObject::New()->Add<Update_iPad_Materials>();
	tool.updateMaterial = New<Material>();
	tool.sunLight = SceneObject::New();
	// A quarter turn around y points the light's forward axis along +x, which is the direction
	// expected below.
	tool.sunLight->SetRotation(Euler({0, 90, 0}));
	tool.moonGlossiness = -3;
	tool.fillSpecular = {1, 0, 0, 0};
	app.Step();
	EXPECT_EQ(tool.moonGlossiness, 0);
	// Pure red has about L 53.2, a 80.1 and b 67.2 in Lab. The expected 0.532, 0.160 and 0.336 are
	// these divided by 100, 500 and 200.
	const std::pair<const char*, Vec4> expected[] = {{"_SunDirection", {1, 0, 0, 0}},
													 {"_SunColorLAB", {1, 0, 0, 2.5f}},
													 {"_SunGlossiness", {50}},
													 {"_MoonSpecularLAB", {0, 0, 0, 0}},
													 {"_FillSpecularLAB", {0.532f, 0.160f, 0.336f, 50}}};
	for (const auto& [name, value] : expected) {
		const Vec4 error = tool.updateMaterial->GetVector(Property(name)) - value;
		EXPECT_LT(Length(Vec3{error.x, error.y, error.z}) + std::abs(error.w), 0.01f) << name;
	}
}

TEST(MaterialPreviewsTest, ALightPlaneKeepsOneCopyOfItsTemplate) {
	TestApp app;
	DevScenes::Open(app, "LightPlane");
	bakeLightPlane& plane = *DevScenes::Find("DualLaser").Find<bakeLightPlane>();
	// This is taken before init() runs again. Finding the new texture on it shows that init()
	// updates the existing copy, and the template must still have no texture.
	const Ref<Material> copy = plane.Owner().Find<Renderer>()->materials.at(0);
	plane.colorSet = ColorSet::Red;
	plane.init();
	EXPECT_EQ(copy->GetTexture(Property("_MainTex")),
			  TextureGenerator::GetTextureByColor4Type(ColorSet::Red, RimCurve::DualLaser).texture);
	EXPECT_EQ(plane.showTextureMaterial->GetTexture(Property("_MainTex")), nullptr);
}

TEST(FontBakerTest, RendersTheUiWithoutTheHiddenPartAndReplacesItsTexture) {
	DrawingApp app;
	DevScenes::Open(app, "FontBaker");
	FontBaker& baker = *Scenes::FindFirst<FontBaker>();
	DevScenes::Tap(app, "Render");
	const Ref<RenderTexture> first = baker.rt;
	DevScenes::Tap(app, "Render");
	EXPECT_FALSE(Alive(first));
	// The scale follows the screen's shape, 320 x 180.
	EXPECT_FLOAT_EQ(baker.Owner().LocalScale().x, 16.0f / 9);

	const std::vector<Color32> pixels = Graphics::Running()->Read(*baker.rt).colors;
	const auto isLit = [](Color32 color) { return color.g > 50; };
	// The middle of the pixel list parts the image into two halves of whole rows: the sample text
	// must be in the second, and the first must stay dark.
	const auto middle = pixels.begin() + std::ssize(pixels) / 2;
	EXPECT_TRUE(std::any_of(middle, pixels.end(), isLit)) << "the sample text";
	EXPECT_TRUE(std::none_of(pixels.begin(), middle, isLit)) << "the buttons";

	DevScenes::Tap(app, "Clean");
	EXPECT_FALSE(Alive(baker.rt));
	Graphics::Running()->Read(); // drawing copes with the destroyed texture
}
