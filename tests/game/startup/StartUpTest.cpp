#include "core/runtime/GameLayers.h"
#include "engine/audio/AudioListener.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Layers.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "game/startup/GameStarter.h"
#include "game/startup/Loaders.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "support/GameDataFolder.h"
#include "support/GameWorld.h"
#include "support/TestApp.h"
#include "ui/pages/GUI_Paused.h"
#include "ui/screens/PanelManager.h"
#include "ui/screens/ViewportManager.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

static AppSettings FromTheStart() {
	AppSettings settings = TestApp::Quiet();
	settings.scene = "First";
	return settings;
}

static void WaitForMainPanels(TestApp& app) {
	ASSERT_TRUE(app.StepUntil([] { return Scenes::IsLoaded("Main_Panels"); }));
	app.Step(2);
}

TEST(StartUpTest, TheFirstSceneLeadsToTheMainPanels) {
	TestApp app(FromTheStart());
	WaitForMainPanels(app);
	EXPECT_EQ(GameRuntimeSetup::currentGameName(), "Pellucor");
	ASSERT_TRUE(PlayerManager::Default());
	EXPECT_EQ(PlayerManager::Default()->userName, "default");
	EXPECT_EQ(ViewportManager::ViewportCount(), 1);
	EXPECT_TRUE(Scenes::FindFirst<AudioListener>());
}

TEST(StartUpTest, WithoutAVideoServiceADueAdvertDelaysNoGame) {
	TestApp app;
	GameWorld world(app);
	PlayerManager::Default()->SetForcedADCounter(9999);
	world.OpenLevel("level_thriller").Tap("LevelSelection/Continue").Tap("WeaponSelection/Continue");
	EXPECT_TRUE(GameManager::IsGameRunningOrStarting());
}

TEST(StartUpTest, ANewPlayerGetsManyFreeCreditsAndAnyOtherAtLeastFive) {
	const GameDataFolder folder;
	GameRuntimeSetup::Get().isInitialized = false;
	const auto startAndLeaveWith = [&](int remaining) {
		AppSettings settings = FromTheStart();
		settings.data = folder.path;
		TestApp app(settings);
		WaitForMainPanels(app);
		PlayerBase& player = *PlayerManager::Default();
		const int atStart = player.UntilWristRest();
		player.SetUntilWristRest(remaining);
		player.SetCredits(1);
		GameManager::DoPersistentSaveNOW();
		return atStart;
	};
	EXPECT_NEAR(startAndLeaveWith(3), 60, 20);
	EXPECT_EQ(startAndLeaveWith(7), 5);
	EXPECT_EQ(startAndLeaveWith(0), 7);
}

TEST(StartUpTest, CopiesMissingLicensesIntoTheDataFolder) {
	const GameDataFolder folder;
	GameRuntimeSetup::Get().isInitialized = false;
	const auto font = folder.path / "Exo2.txt", library = folder.path / "LibLZF.txt";
	for (int start = 0; start < 3; start++) {
		AppSettings settings = FromTheStart();
		settings.data = folder.path;
		TestApp app(settings);
		WaitForMainPanels(app);
		EXPECT_NE(ReadFile(library).find("Copyright"), std::string::npos);
		EXPECT_EQ(ReadFile(font) == "read", start == 1);
		if (start == 0) WriteFile(font, "read");
		if (start == 1) std::filesystem::remove(font);
	}
}

TEST(StartUpTest, AGameWithoutAnIntroGoesToItsSettings) {
	TestApp app;
	GameLoader::Thin_LoadNewGame("Tarnwick");
	EXPECT_TRUE(app.StepUntil([] {
		EXPECT_FALSE(Scenes::IsLoaded("CompanyLogo"));
		return Scenes::IsLoaded("Main_Panels");
	}));
	EXPECT_FALSE(GameRuntimeSetup::IsGameInitialized()) << "there are no settings for that game";
}

TEST(StartUpTest, ASceneWithoutAPausePageIsGivenOne) {
	TestApp app;
	GameWorld world(app);
	DestroyNow(Scenes::FindFirst<GUI_Paused>()->Owner());
	ASSERT_FALSE(PanelManager::IsPanelExists("pause"));
	SceneObject::New()->Add<GameStarter>();
	app.Step(2);
	ASSERT_TRUE(PanelManager::IsPanelExists("pause"));
	EXPECT_FALSE(Scenes::FindFirst<GUI_Paused>()->Owner().Find<Canvas>()->IsEnabled());

	world.Start("level_tutorial").Tap("PauseButton").WaitForPanel("pause");
	world.Tap("Pause/Continue").WaitForPanel("gamehud");
}

TEST(StartUpTest, EachLocalPlayerGetsACamera) {
	const std::pair<int, int> cases[] = {{-7, 1}, {2, 2}, {4, 4}, {90, 4}}; // saved count, resulting count
	for (const auto& [saved, players] : cases) {
		TestApp app(FromTheStart());
		while (!GameRuntimeSetup::IsGameInitialized()) app.Step();
		ConfigPersistent::Saved().SetLocalPlayerCount(saved);
		WaitForMainPanels(app);
		ASSERT_EQ(ViewportManager::ViewportCount(), players);
		for (int i = 0; i < players; i++) {
			const Camera& camera = *ViewportManager::GetView(i)->viewCamera;
			EXPECT_EQ(camera.Owner().name, "Player_Camera_Root_" + std::to_string(i));
			EXPECT_EQ(camera.Owner().tag, i == 0 ? "MainCamera" : "Untagged");
			EXPECT_EQ(camera.cullingMask, Layers::Mask(GameLayers::getLayer_3D(i)));
			EXPECT_EQ(camera.rect.w, players == 1 ? 1 : 0.5f);
		}
	}
}

TEST(StartUpTest, QuittingAtAnyMomentLeaksNothing) {
	for (const int frames : {0, 3, 8, 50, 90, 130, 300}) {
		{
			TestApp app(FromTheStart());
			app.Step(frames);
		}
		EXPECT_EQ(SceneObject::Living() + Component::Living() + Material::Living() + Mesh::Living(), 0) << frames;
	}
}

// A missing or empty asset gives one error line, and the game runs without it.
TEST(StartUpTest, SurvivesADamagedAsset) {
	const GameDataFolder copy;
	GameRuntimeSetup::Get().isInitialized = false;
	const std::filesystem::path assets = copy.path / "assets";
	std::filesystem::copy(Resources::Root(), assets, std::filesystem::copy_options::recursive);
	for (const std::string file : {"Fonts/Exo2-Light.woff2", "Materials/UIGlow.material", "Music/Menu.ogg",
								   "Pellucor/AudioStore.object", "Pellucor/CurveGlowStore.object",
								   "Pellucor/KeshMaterial_Store.object", "Pellucor/TextureGenerators.object"}) {
		const std::string whole = ReadFile(assets / file);
		for (const bool isThere : {false, true}) {
			std::filesystem::remove(assets / file);
			if (isThere) WriteFile(assets / file, "");
			AppSettings settings = FromTheStart();
			settings.assets = assets;
			TestApp app(settings);
			app.ExpectError("");
			EXPECT_TRUE(app.StepUntil([] { return PanelManager::IsShowingPanel("mainmenu"); })) << file;
			GameManager::StartZenmode();
			EXPECT_TRUE(app.StepUntil([] { return PanelManager::IsShowingPanel("zenhud"); })) << file;
			const std::set<std::string> lines(app.Errors().begin(), app.Errors().end()); // repeats aren't printed
			EXPECT_EQ(lines.size(), 1u) << file << ": " << testing::PrintToString(lines);
		}
		WriteFile(assets / file, whole);
	}
}
