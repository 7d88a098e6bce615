#include "core/runtime/GameLayers.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "engine/render/Layers.h"
#include "engine/resources/Scenes.h"
#include "game/startup/Loaders.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "support/GameDataFolder.h"
#include "support/TestApp.h"
#include "ui/screens/ViewportManager.h"

#include <gtest/gtest.h>

static AppSettings FromTheStart() {
	AppSettings settings = TestApp::Quiet();
	settings.scene = "First";
	return settings;
}

static void WaitForMainPanels(TestApp& app) {
	app.ExpectError("Level has INVALID Logic name"); // of levels that aren't built yet
	for (int frame = 0; frame < 10 && !Scenes::IsLoaded("Main_Panels"); frame++) app.Step();
	ASSERT_TRUE(Scenes::IsLoaded("Main_Panels"));
	app.Step(2);
}

TEST(StartUpTest, TheFirstSceneLeadsToTheMainPanels) {
	TestApp app(FromTheStart());
	WaitForMainPanels(app);
	EXPECT_EQ(GameRuntimeSetup::currentGameName(), "Pellucor");
	ASSERT_TRUE(PlayerManager::Default());
	EXPECT_EQ(PlayerManager::Default()->userName, "default");
	EXPECT_EQ(ViewportManager::ViewportCount(), 1);
}

TEST(StartUpTest, LeavesTheLicencesWithThePlayer) {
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
		start == 0 ? WriteFile(font, "read") : void(std::filesystem::remove(font));
	}
}

TEST(StartUpTest, AGameWithoutAnIntroGoesToItsSettings) {
	TestApp app;
	app.ExpectError("Level has INVALID Logic name");
	GameLoader::Thin_LoadNewGame("Tarnwick");
	EXPECT_TRUE(app.StepUntil([] { return Scenes::IsLoaded("Main_Panels"); }));
	EXPECT_FALSE(GameRuntimeSetup::IsGameInitialized()); // it isn't among ours
}

TEST(StartUpTest, EachLocalPlayerGetsACameraOfHisOwn) {
	const std::pair<int, int> cases[] = {{-7, 1}, {2, 2}, {4, 4}, {90, 4}}; // what a settings file may say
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
