#include "core/containers/Pools.h"
#include "core/helpers/ZELEng.h"
#include "core/runtime/InternetTime.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Scenes.h"
#include "game/startup/Characters.h"
#include "game/startup/FontWarmer.h"
#include "game/startup/LogoController.h"
#include "game/startup/Warmers_Pellucor.h"
#include "persistence/FontSizes.h"
#include "persistence/GameRuntimeSetup.h"
#include "support/GameStageRun.h"
#include "support/TestApp.h"
#include "ui/screens/PanelManager.h"
#include "visuals/catalog/MeshCatalog.h"

#include <gtest/gtest.h>

namespace {
class FailingWarmer : public Warmer {
	COMPONENT(FailingWarmer, Warmer)

	void Work() override {
		const GlobalPoolWarmingMode warming;
		throw std::runtime_error("this step fails");
	}
};
DESCRIBE(FailingWarmer, (), ())

void CloseGates() {
	LogoController::CanStartLoadingNextLevel() = false;
	LogoController::CanAndroidLoadNextLevel() = false;
}

std::pair<bool, bool> Gates() {
	return {LogoController::CanStartLoadingNextLevel(), LogoController::CanAndroidLoadNextLevel()};
}

// Textures are numbered as they are created.
uint32_t NextTextureNumber() { return New<Texture>(1, 1)->SerialNumber(); }
} // namespace

TEST(WarmersTest, ADeferredStepOpensTheSecondGateAFrameAfterTheFirst) {
	TestApp app;
	CloseGates();
	SceneObject::New("step")->Add<Warmer_Pellucor_Tex1>().useCORoutine2 = true;
	app.Step();
	EXPECT_EQ(Gates(), std::pair(true, false));
	app.Step();
	EXPECT_EQ(Gates(), std::pair(true, true));
}

TEST(WarmersTest, WithoutAChosenGameTheSettingsStepRemovesItself) {
	TestApp app;
	CloseGates();
	const Ref<SceneObject> step = ZELEng::Inst("Prefabs/Warmup/GameSettings");
	app.Step();
	EXPECT_EQ(Gates(), std::pair(true, true));
	EXPECT_FALSE(Alive(step));
	EXPECT_FALSE(GameRuntimeSetup::IsGameInitialized());
}

TEST(WarmersTest, TheSensorsStepNamesNoTimeServer) {
	TestApp app;
	InternetTime::Config().nistTimeServers = {"127.0.0.1"};
	ZELEng::Inst("Prefabs/Warmup/Sensors");
	app.Step();
	EXPECT_TRUE(InternetTime::Config().nistTimeServers.empty());
}

TEST(WarmersTest, AFailingStepCostsOneErrorLineAndNotTheGame) {
	TestApp app;
	app.ExpectError("this step fails");
	Load<SceneObject>("Prefabs/Warmup/Sprites")->Add<FailingWarmer>();
	DestroyNow(*Load<Warmer_Sprites>("Prefabs/Warmup/Sprites"));
	Scenes::Load("First", false);
	EXPECT_TRUE(app.StepUntil([] { return PanelManager::IsShowingPanel(PanelManager::common_MainMenu); }));
	EXPECT_EQ(app.Errors().size(), 1u);
	EXPECT_FALSE(GlobalPoolWarmingMode::IsOn());
}

TEST(WarmersTest, TheFontCanvasMeasuresEachSizeAndRemovesItself) {
	TestApp app;
	Text::overrideDefaultFont() = Font::Default();
	FontSizes::SetPixelSize(FontSizeCode::Big, 100);
	FontWarmer::Spawn();
	app.Step(4);
	EXPECT_FLOAT_EQ(FontSizes::RenderingLocalHeight(FontSizeCode::Big), Font::Default()->Atlas().LineHeight(100));
	EXPECT_EQ(Scenes::FindFirst<FontWarmer>(), nullptr);
	EXPECT_EQ(Characters::GetUsefulCharacters("eng").size(), 83u);
	EXPECT_THROW(Characters::GetFontHeightTest("fin"), std::out_of_range);
}

TEST(WarmersTest, TheFirstGameFindsShadersCatalogsAndTexturesReady) {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	settings.scene = "First";
	TestApp app(settings);
	Graphics::Running()->SetResolution({160, 90});
	EXPECT_FALSE(Graphics::Running()->AreAllShadersCompiled());
	ASSERT_TRUE(app.StepUntil([] { return Scenes::IsLoaded("Game_Settings_Init"); }));
	EXPECT_TRUE(Graphics::Running()->AreAllShadersCompiled());
	EXPECT_TRUE(MeshSetups_Enemy::IsInitialized() && MeshSetups_Items::IsInitialized() &&
				MeshSetups_Walls::IsInitialized());

	ASSERT_TRUE(app.StepUntil([] { return PanelManager::IsShowingPanel(PanelManager::common_MainMenu); }));
	app.Step(60);
	Graphics::Running()->DrawCameras(); // creates the font's texture
	const uint32_t before = NextTextureNumber();
	StageRun(app, {.level = "level_salderrun"}).FlyFor(20);
	EXPECT_EQ(NextTextureNumber(), before + 1);
}
