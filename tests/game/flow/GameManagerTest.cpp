#include "game/flow/GameManager.h"

#include "core/runtime/Tick.h"
#include "engine/input/InputFeed.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic.h"
#include "game/player/Player.h"
#include "persistence/FileIO.h"
#include "persistence/PlayerManager.h"
#include "support/GameDataFolder.h"
#include "support/GameWorld.h"
#include "ui/screens/PanelManager.h"
#include "ui/screens/ViewportManager.h"
#include "visuals/effects/ScreenEffectAnimator.h"

#include <gtest/gtest.h>

namespace {
class GameManagerTest : public testing::Test {
protected:
	static const std::string& Mode() { return Logic::CurrentLogic()->idname; }
	static std::vector<ScreenEffectAnimator*> PlayingEffects() {
		auto animators = Player::instance()->Owner().AllBelow<ScreenEffectAnimator>();
		std::erase_if(animators, [](const ScreenEffectAnimator* animator) { return !animator->IsPlaying(); });
		return animators;
	}

	GameWorld world;
};
} // namespace

TEST_F(GameManagerTest, TheTunnelFliesBehindTheMenu) {
	world.FlyFor(5);
	EXPECT_EQ(Mode(), "mainmenu");
	EXPECT_FALSE(GameManager::IsGameRunningOrStarting());
	const double before = Player::PlayerRealMeters();
	world.FlyFor(1);
	EXPECT_NEAR(Player::PlayerRealMeters() - before, 20, 0.5);
}

TEST_F(GameManagerTest, ArtModeFliesUnsteeredUntilThePlayerLeaves) {
	GameManager::StartZenmode();
	EXPECT_EQ(GameManager::Progress().LastPlayedLevelRefName(), "level_zenmode");
	EXPECT_EQ(GameManager::Progress().GamesStartedCount(), 1);
	world.WaitForPanel("zenhud");
	EXPECT_EQ(Mode(), "level_zenmode");
	EXPECT_TRUE(GameManager::IsArtMode() && GameManager::IsGameRunningOrStarting());
	EXPECT_FALSE(Player::IsPlayerAliveAndActive());

	const double time = Tick::dElapsedGameTime();
	world.FlyFor(1);
	EXPECT_GT(Tick::dElapsedGameTime(), time);

	EXPECT_TRUE(GameManager::TryDoLogicChange("mainmenu", true));
	EXPECT_FALSE(GameManager::TryDoLogicChange("mainmenu", true));
	world.WaitForPanel("mainmenu");
	EXPECT_FALSE(GameManager::IsGameRunningOrStarting());
}

TEST_F(GameManagerTest, ArtModeSavesAndGoesOnWhenTheFocusIsLost) {
	GameManager::StartZenmode();
	world.WaitForPanel("zenhud");
	PlayerManager::Default()->AddCredits(7);
	InputFeed::FocusChange(false);
	world.Engine().Step();
	EXPECT_TRUE(Tick::IsGameRunning());
	PlayerBase saved;
	EXPECT_TRUE(FileIO::JSONLoadFile(PlayerManager::SaveFilename4Username(PlayerManager::Default()->userName), saved));
	EXPECT_EQ(saved.Credits(), 7);

	PlayerManager::Default()->AddCredits(7);
	world.Engine().Step();
	EXPECT_TRUE(PlayerManager::Default()->IsDirty()) << "once per loss";
	InputFeed::FocusChange(true);
}

// On a slow disk, each write stops the game for half a second.
TEST_F(GameManagerTest, NothingIsWrittenFromStartToTheScorePage) {
	const auto fly = [&](int score) { // each time a record, and enough for another achievement
		world.WaitForPanel(PanelManager::common_GameHUD).FlyFor(1);
		GameManager::GiveScore_AsExtraBonus(score, 10, nullptr);
		GameManager::PlayerDamage(DamageType::Collision_Laser, 1'000'000);
		EXPECT_TRUE(world.Engine().StepUntil([] { return PanelManager::IsShowingPanel(PanelManager::common_Score); }));
	};
	const auto files = [] { return std::filesystem::directory_iterator(FileIO::PersistentGameSavePath()); };
	world.Start(LevelSetups::SalderrunLevelName);
	fly(6000);
	world.Tap("Score/Next");
	EXPECT_TRUE(GameManager::IsGameRunningOrStarting());
	for (const auto& file : files()) MarkAsOld(file);
	fly(12000);
	for (const auto& file : files()) EXPECT_FALSE(IsNew(file)) << file;
}

TEST_F(GameManagerTest, EachScreenEffectFiresItsOwnAnimatorNearTheCenter) {
	using enum GameManager::EffectType;
	const std::pair<GameManager::EffectType, const char*> EFFECTS[] = {
		{Damage, "EffectDamage"},         {Recharge, "EffectHealth"},  {ChargeRight, "EffectCharge"},
		{ChargeLeft, "EffectChargeLeft"}, {ShootRight, "EffectShoot"}, {ShootLeft, "EffectShootLeft"}};
	for (const auto& [type, name] : EFFECTS) {
		ASSERT_TRUE(world.Engine().StepUntil([] { return PlayingEffects().empty(); }));
		GameManager::CreateScreenEffect(GameManager::EffectType(6), {});
		GameManager::CreateScreenEffect(type, {1, 1});
		ASSERT_EQ(PlayingEffects().size(), 1u) << name;
		EXPECT_EQ(PlayingEffects()[0]->Owner().name, name);
		if (type == Damage || type == Health) {
			EXPECT_NEAR(PlayingEffects()[0]->centerLocation.y, 0.198f, 1e-3f);
		}
	}
}

TEST_F(GameManagerTest, TheStarterPlacesTheViewportCameraButNotTheShipsView) {
	const ViewportManager::PlayerViewport& view = *ViewportManager::GetView(0);
	EXPECT_EQ(view.viewCamera->fieldOfView, 45);
	EXPECT_TRUE(Near(view.viewCamera->Owner().Position(), {0, 1.8f, -5}));
	EXPECT_EQ(Player::GetViewCam()->fieldOfView, 65);
}
