#include "core/runtime/ScreenResizer.h"
#include "engine/render/Camera.h"
#include "game/startup/GameStarter.h"
#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "support/TestApp.h"
#include "ui/screens/ViewportManager.h"

#include <gtest/gtest.h>

using ViewportManager::GetView;

namespace {
struct ViewportTest : testing::Test {
	TestApp app;
	ViewportTest() { Begin(); }
	static void Begin() {
		FileIO::SetDataFolder(App::Settings().data);
		GameRuntimeSetup::Get().isInitialized = true;
		PlayerManager::Init();
	}
};
} // namespace

TEST_F(ViewportTest, PlayersShareTheScreen) {
	struct Case {
		int players, views;
		Rect lastPart; // in half canvas sizes, relative to the center
		int lastOrientation;
	};
	const float width = ScreenResizer::guiWidth();
	const Case cases[] = {{1, 1, {0, 0, width, 1080}, 0},
						  {2, 2, {width / 4, 0, width / 2, 1080}, 1},
						  {3, 4, {width / 4, 270, width / 2, 540}, 2},
						  {4, 4, {width / 4, 270, width / 2, 540}, 2}};
	for (const Case& expected : cases) {
		ViewportManager::Init(expected.players);
		EXPECT_EQ(ViewportManager::ViewportCount(), expected.views);
		EXPECT_EQ(ViewportManager::PlayerCount(), expected.players);
		const auto& last = *GetView(expected.views - 1);
		const Vec2 position = last.viewPanel->AnchoredPosition(), size = last.viewPanel->Size();
		EXPECT_EQ((Rect{position.x, position.y, size.x, size.y}), expected.lastPart) << expected.players;
		EXPECT_EQ(last.orientation, expected.lastOrientation);
		EXPECT_EQ(GetView(0)->attachedPlayer->userName, "Arcade_0");
		EXPECT_EQ(ViewportManager::GetLayerPlayer(*last.viewPanel), last.attachedPlayer);
		ViewportManager::CleanUp();
	}
	EXPECT_EQ(GetView(0), nullptr);
}

TEST_F(ViewportTest, ThePlayersOfEachViewportAreSaved) {
	GameRuntimeSetup::Get().arcadeGameIgnorePlayers = false;
	for (const char* name : {"ann", "bob"}) PlayerManager::CreatePlayer(name);
	ViewportManager::Init(2);
	EXPECT_EQ(GetView(0)->attachedPlayer, PlayerManager::Default());
	EXPECT_TRUE(ViewportManager::TryAttachPlayer(1, "bob"));
	EXPECT_FALSE(ViewportManager::TryAttachPlayer(0, "bob"));
	EXPECT_FALSE(ViewportManager::TryAttachPlayer(0, "nobody"));
	ViewportManager::CleanUp();

	ViewportManager::Init(1);
	EXPECT_EQ(GetView(0)->attachedPlayer, PlayerManager::Default());
	ViewportManager::CleanUp();
	ViewportManager::Init(2);
	EXPECT_EQ(GetView(1)->attachedPlayer->userName, "bob");
	EXPECT_EQ(GetView(1)->GetRotationAngle(), 90);
	EXPECT_TRUE(Same(GetView(0)->TransformInput({1, 2}), Vec2{-2, -1}));
}

TEST_F(ViewportTest, AnAttachedGameIsAnnouncedAndFoundByLayer) {
	struct Counter {
		int changes = 0;
		void Count() { changes++; }
	} counter;
	ViewportManager::Init(2);
	ViewportManager::ViewportChanges().Add<&Counter::Count>(&counter);
	AttachedGame& game = SceneObject::New("game")->Add<AttachedGame>();
	GetView(1)->AttachGame(&game);
	EXPECT_EQ(counter.changes, 1);
	EXPECT_EQ(ViewportManager::GetLayerGame(*GetView(1)->viewPanel).Get(), &game);
	EXPECT_TRUE(ViewportManager::GetLayerGame(*GetView(0)->viewPanel) == nullptr);
	ViewportManager::ViewportChanges().Remove<&Counter::Count>(&counter);
}
