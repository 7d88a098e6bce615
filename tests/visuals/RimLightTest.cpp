// The rims of the tunnel color the solids around them.
#include "engine/render/Camera.h"
#include "engine/render/Graphics.h"
#include "mesh/KeshMaterial.h"
#include "support/TestImages.h"
#include "visuals/catalog/MeshCatalog.h"
#include "visuals/catalog/MeshPool.h"

#include <gtest/gtest.h>

namespace {
struct RimLightTest : testing::Test {
	TestApp app{DrawingSettings(64, 64)};
	const Ref<SceneObject> world = SceneObject::New("world");
	std::unique_ptr<ClonedMeshInfo> solid;

	RimLightTest() {
		MeshSetups_Walls::Warmup();
		MeshSetups_Enemy::Warmup();
		Camera& eye = SceneObject::New("eye", world.Get())->Add<Camera>();
		eye.fieldOfView = 10;
		eye.background = {0, 0, 0, 1};
	}

	void Show(std::string_view mesh, const VisualSettings& look, Vec3 at) {
		solid = MeshPool::GetFromAllMeshes(mesh, MeshSettings::emptyDim(Vec2{4, 4}), look);
		solid->clonedGO->SetParent(world.Get(), false);
		solid->clonedGO->SetLocalPosition(at);
	}

	void ShowWall() { // and of it only what lies just inside its left border
		Show("wall_square", VisualSettings::DefaultWall(ColorSet::Gray), {3, 0, 10});
	}

	// The sum of the frame's pixels.
	Color DrawIn(const Ref<Texture>& ambient) {
		solid->refMeshLinker->hackGetMainMaterial()->Set(KeshMaterial::Property_AmbientTexture, ambient);
		app.Step();
		Color sum;
		for (const Color32 c : Graphics::Running()->Read().colors)
			sum = sum + Color{float(c.r), float(c.g), float(c.b), 1};
		return sum;
	}
	Color DrawIn(Color light) { return DrawIn(MakeFlatTexture(4, 4, light)); }
};
} // namespace

TEST_F(RimLightTest, AWallTakesOnTheirHueButNoGray) {
	ShowWall();
	const Color dark = DrawIn(Color{0, 0, 0, 1}), white = DrawIn(Color{0.5f, 0.5f, 0.5f, 1});
	const Color red = DrawIn(Color{0.2f, 0.1f, 0.1f, 1}), green = DrawIn(Color{0.1f, 0.2f, 0.1f, 1});
	EXPECT_GT(dark.b, 1.2f * dark.r);
	EXPECT_TRUE(Same(white, dark));
	EXPECT_GT(red.r, 1.2f * red.b);
	EXPECT_GT(green.g, 1.2f * green.b);
}

TEST_F(RimLightTest, TheSidesOfAnEnemyMirrorThemButNeverTurnGreen) {
	Show("structure_pyramidc", VisualSettings::DefaultEnemy(true, ColorSet::Red, true, ColorSet::Red), {0, 0, 10});
	solid->clonedGO->SetLocalRotation(Euler({0, 45, 0}));
	const Color dark = DrawIn(Color{0, 0, 0, 1});
	const Color blue = DrawIn(Color{0.1f, 0.1f, 0.2f, 1}), green = DrawIn(Color{0.1f, 0.2f, 0.1f, 1});
	EXPECT_GT(blue.b, 1.4f * dark.b);
	EXPECT_GT(blue.r, 2 * blue.b); // the front stays red
	EXPECT_GT(green.r, 1.05f * dark.r);
	EXPECT_LT(green.g / green.r, 1.05f * dark.g / dark.r);
}

TEST_F(RimLightTest, TheyShineFromTheSameSideInEachBendOfTheTunnel) {
	ShowWall();
	const Ref<Texture> ambient =
		MakeTexture(4, 4, [](int x, int) { return x < 2 ? Color{0.3f, 0, 0, 1} : Color{0, 0.3f, 0, 1}; });
	const Color ahead = DrawIn(ambient);
	world->SetRotation(Euler({0, 90, 0}));
	const Color aside = DrawIn(ambient);
	EXPECT_NEAR(aside.r / ahead.r, 1, 0.05f);
	EXPECT_NEAR(aside.g / ahead.g, 1, 0.05f);
}
