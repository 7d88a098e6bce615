#include "engine/resources/Scenes.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(StartUpTest, TheFirstSceneLeadsToTheMainPanels) {
	AppSettings settings = TestApp::Quiet();
	settings.scene = "First";
	TestApp app(settings);
	app.ExpectError("Level has INVALID Logic name"); // of levels that aren't built yet
	for (int frame = 0; frame < 10 && !Scenes::IsLoaded("Main_Panels"); frame++) app.Step();
	EXPECT_TRUE(Scenes::IsLoaded("Main_Panels"));
	EXPECT_EQ(GameRuntimeSetup::currentGameName(), "Pellucor");
	ASSERT_TRUE(PlayerManager::Default());
	EXPECT_EQ(PlayerManager::Default()->userName, "default");
}
