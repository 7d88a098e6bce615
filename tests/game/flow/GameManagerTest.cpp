#include "game/flow/GameManager.h"

#include "core/helpers/ZELEng.h"
#include "core/runtime/Tick.h"
#include "game/modes/Logic.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "support/TestApp.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

// The flow of games without pages and pictures.
class GameManagerTest : public testing::Test {
protected:
	GameManagerTest() {
		FileIO::SetDataFolder(App::Settings().data);
		GameRuntimeSetup::Get().isInitialized = true;
		for (const auto& panel :
			 {PanelManager::common_Empty, PanelManager::common_MainMenu, PanelManager::common_ZenHUD})
			PanelManager::RegisterPanel(panel, nullptr, nullptr, {}, PanelConfig::NoGamePause);
		SceneObject::New("Tunnel")->Add<TunnelManager>();
		rig = ZELEng::Inst("Prefabs/PlayerRig");
		SceneObject::New("Game")->Add<GameManager>();
	}
	void Fly(double seconds) { app.Step(int(seconds * 60)); }
	static const std::string& Mode() { return Logic::CurrentLogic()->idname; }
	static Player_Pellucor& Record() { return PlayerManager::Default()->Games().Pellucor(); }

	TestApp app;
	Ref<SceneObject> rig;
};

TEST_F(GameManagerTest, TheTunnelFliesBehindTheMenu) {
	Fly(15);
	EXPECT_EQ(Mode(), "mainmenu");
	EXPECT_TRUE(PanelManager::IsShowingPanel("mainmenu"));
	EXPECT_FALSE(GameManager::IsGameRunningOrStarting());
	const Vec3 before = Player::Position();
	app.Step();
	EXPECT_NEAR(Distance(Player::Position(), before), 20 / 60.0f, 0.01f);
	EXPECT_GE(PlayerManager::Default()->UntilWristRest(), 40); // a new player's
}

TEST_F(GameManagerTest, ArtModeFliesAloneUntilThePlayerLeaves) {
	Fly(15);
	GameManager::StartZenmode();
	EXPECT_EQ(Record().LastPlayedLevelRefName(), "level_zenmode");
	EXPECT_EQ(Record().GamesStartedCount(), 1);
	Fly(15);
	EXPECT_EQ(Mode(), "level_zenmode");
	EXPECT_TRUE(PanelManager::IsShowingPanel("zenhud"));
	EXPECT_TRUE(GameManager::IsArtMode() && GameManager::IsGameRunningOrStarting());
	EXPECT_FALSE(Player::IsPlayerAliveAndActive());

	const float time = Tick::fElapsedGameTime();
	Fly(1);
	EXPECT_GT(Tick::fElapsedGameTime(), time);

	EXPECT_TRUE(GameManager::TryDoLogicChange("mainmenu", true));
	EXPECT_FALSE(GameManager::TryDoLogicChange("mainmenu", true));
	Fly(15);
	EXPECT_TRUE(PanelManager::IsShowingPanel("mainmenu"));
	EXPECT_FALSE(GameManager::IsGameRunningOrStarting());
}

TEST_F(GameManagerTest, NothingMovesBeforeTheSettingsAreThere) {
	GameRuntimeSetup::Get().isInitialized = false;
	Fly(1);
	EXPECT_TRUE(Logic::CurrentLogic() == nullptr);
	EXPECT_TRUE(Near(Player::Position(), {}));
}

TEST_F(GameManagerTest, ScoreCountsWholePoints) {
	GameManager::SumLevelScore_PerEachBitCreated(-5);
	GameManager::SumLevelScore_PerEachBitCreated(10);
	GameManager::SumLevelScore_PerMeterReached(0.7);
	ScoreBreakDown& score = GameManager::SummedScores();
	score.sumEnemyScore = 100;
	score.sumBonusScore = 5;
	score.levelRewardBaseScore = 1000;
	EXPECT_EQ(score.CalcNewTotalScore(), 115);
	EXPECT_EQ(score.CalcFinalTotalScore(), 1115);
	score.sumCreditsCollected = 7;
	score.enableScoreScreenMultiplier = score.isPreLevelRewardMultiplierActive = true;
	EXPECT_EQ(score.CalcFinalReward(), (27 + 7) * 3);
	Record().SetLastPlayedLevelRefName("level_tutorial");
	EXPECT_EQ(score.CalcFinalReward(), 27);
}
