#include "extras/persistence/KeshAnalytics.h"

#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "support/TestApp.h"

#include <gmock/gmock.h>

TEST(KeshAnalyticsTest, ASenderMayStopItself) {
	TestApp app;
	FileIO::SetDataFolder(App::Settings().data);
	GameRuntimeSetup::Get().isInitialized = true;
	std::vector<std::string> sent;
	KeshAnalytics::SetSender([&](const std::string& event, const KeshAnalytics::Values&) {
		KeshAnalytics::SetSender({});
		sent.push_back(event);
	});
	KeshAnalytics::OnGameOver();
	KeshAnalytics::OnEnterUpgradeShop();
	EXPECT_THAT(sent, testing::ElementsAre("gameOver"));
}
