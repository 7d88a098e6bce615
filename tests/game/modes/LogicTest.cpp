#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic_Base.h"
#include "game/modes/Logic_Zen.h"
#include "game/player/Player.h"
#include "game/tunnel/WorldBit.h"
#include "support/GameFlight.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

namespace {
// A mode that records its hook calls.
struct RecordingMode : Logic_Base {
	static inline std::vector<std::string> calls;
	std::string name;

	explicit RecordingMode(std::string name = "mode") : name(std::move(name)) { calls.clear(); }
	void InitAndPrepare() override { calls.push_back("prepare"); }
	void onBeforeFirstBit() override { calls.push_back("first"); }
	void onGameOnlyBitCreatorFrom1(int bit) override { calls.push_back("game " + std::to_string(bit)); }
	void LogicEnded() override {
		calls.push_back("end");
		Logic_Base::LogicEnded();
	}
	using Logic_Base::ColorsDecoration2;
	using Logic_Base::RestoreOrigoMode;
	using Logic_Base::testGoStraight;
	using Logic_Base::visualEvent_Decoration2nd;
};

// Replaces the current mode with a RecordingMode.
std::shared_ptr<RecordingMode> InstallMode(Logic::LogicType type) {
	auto mode = std::make_shared<RecordingMode>();
	mode->InitAndActivate({.imGame = type == Logic::LogicType::Game});
	Logic::CurrentLogic()->logic = mode;
	Logic::CurrentLogic()->logicType = type;
	return mode;
}
} // namespace

TEST(LogicTest, AStageScoresOnlyTheBitsWithinItsLength) {
	Flight flight;
	const auto level = InstallMode(Logic::LogicType::Game);
	level->LevelSettings.levelLengthInMeters = 250;
	level->LevelSettings.levelLengthInBits = 10;
	level->LevelSettings.scorePerBit = 7;
	GameManager::SummedScores().ResetAll();
	for (int bit = 1; bit <= 10; bit++) level->OnRequestBit();
	EXPECT_EQ(GameManager::SummedScores().sumLevelScore, 70);
	for (int bit = 11; bit <= 15; bit++) {
		level->OnRequestBit();
		Logic_Base::curLevelState() = Logic_Base::BossMode::BossBattle;
	}
	EXPECT_EQ(GameManager::SummedScores().sumLevelScore, 70);
	EXPECT_THAT(std::vector(RecordingMode::calls.begin(), RecordingMode::calls.begin() + 4),
				ElementsAre("prepare", "first", "game 1", "game 2"));
}

TEST(LogicTest, AModeEndsWhenItsLastBitHasPassed) {
	Flight flight;
	flight.Fly(10);
	std::weak_ptr<RecordingMode> menu = InstallMode(Logic::LogicType::Menu);
	flight.Fly(10);
	EXPECT_THAT(RecordingMode::calls, ElementsAre("prepare", "first"));
	Logic::SwitchLogic("config");
	flight.Fly(3);
	EXPECT_THAT(RecordingMode::calls, ElementsAre("prepare", "first"));
	flight.Fly(12);
	EXPECT_THAT(RecordingMode::calls, ElementsAre("prepare", "first", "end"));
	EXPECT_EQ(Logic::CurrentLogic()->idname, "config");
}

TEST(LogicTest, AModeWithoutBitsEndsAtOnce) {
	Flight flight;
	flight.Fly(10);
	InstallMode(Logic::LogicType::Menu);
	Logic::SwitchLogic("score");
	EXPECT_THAT(RecordingMode::calls, ElementsAre("prepare", "end"));
}

TEST(LogicTest, SwitchingByName) {
	Flight flight;
	flight.Fly(10);
	ASSERT_EQ(Logic::CurrentLogic()->idname, "mainmenu");
	const auto menu = Logic::CurrentLogic()->logic;
	EXPECT_FALSE(Logic::CanChangeLogic("mainmenu"));
	EXPECT_FALSE(Logic::CanChangeLogic("nowhere"));
	Logic::SwitchLogic("nowhere");
	EXPECT_EQ(Logic::CurrentLogic()->logic, menu);
	Logic::SwitchLogic("level_zenmode");
	EXPECT_TRUE(Logic::isGameLogicRunningNow());
	EXPECT_EQ(Logic::CurrentLogic()->logic->MyUniqueID(), menu->MyUniqueID() + 1);
	Logic::SwitchLogic("nowhere");
	EXPECT_EQ(Logic::CurrentLogic()->idname, "mainmenu");
	EXPECT_NE(Logic::CurrentLogic()->logic, menu);
}

TEST(LogicTest, TheTunnelMovesAgainAfterADeathAtABoss) {
	Flight flight;
	flight.Fly(10);
	TunnelManager::SetNewSpeedByPreset2(0, TunnelManager::Immediate);
	flight.Fly(1);
	ASSERT_EQ(Player::CurSpeed(), 0);
	Logic::SwitchLogic("score");
	flight.Fly(20);
	EXPECT_NEAR(Player::CurSpeed(), 20, 0.01f);
}

TEST(LogicTest, TheReturnToTheOriginHeightHasHysteresis) {
	Flight flight;
	const auto mode = InstallMode(Logic::LogicType::Menu);
	const std::pair<float, bool> heights[] = {{99, false}, {101, true}, {50, true},  {-50, true},
											  {19, false}, {99, false}, {-101, true}};
	for (const auto& [height, isReturning] : heights) {
		flight.world().FarLerper()->point.pos.y = height;
		mode->testGoStraight(1);
		EXPECT_EQ(mode->RestoreOrigoMode, isReturning) << height;
	}
}

TEST(LogicTest, SeedsDecideTheColors) {
	Flight flight;
	const auto mode = InstallMode(Logic::LogicType::Menu);
	mode->OnRequestBit(); // makes its generators the current ones
	const auto drawn = [&](int seed) {
		for (const auto stream : {RandomGenerator::Visual_1st, RandomGenerator::Visual_2nd})
			mode->randomGenerators->InitSeed(stream, seed);
		Reserver reserver(StepperIDs::Main_0, ReserveType::Rim, 8, nullptr);
		mode->visualEvent_Decoration2nd(reserver);
		EXPECT_FALSE(reserver.setups.empty());
		std::vector<int> choices;
		for (const auto* pair : {&mode->ColorsDecoration2.mainPair, &mode->ColorsDecoration2.secPair})
			for (const int one :
				 {int(pair->mainColor), int(pair->mainFalloff), int(pair->secColor), int(pair->secFalloff)})
				choices.push_back(one);
		return choices;
	};
	EXPECT_EQ(drawn(5), drawn(5));
	EXPECT_NE(drawn(5), drawn(77));
}

TEST(LogicTest, EventsKeepTheirFirstCallbackUntilTheModeIsStopped) {
	Flight flight;
	const auto level = InstallMode(Logic::LogicType::Game);
	std::vector<std::string> fired;
	const auto record = [&](std::string prefix) {
		return [&, prefix](const std::string& id, auto) { fired.push_back(prefix + id); };
	};
	using enum Logic_Base::EventState;
	level->TriggerEventID("boss", EventFinished);
	level->CreateEventID("boss", record("1:"));
	level->TriggerEventID("boss", EventFinished);
	EXPECT_TRUE(level->IsEventFinished("boss"));
	level->CreateEventID("boss", record("2:"));
	EXPECT_FALSE(level->IsEventFinished("boss"));
	level->TriggerEventID("boss", EventFinished);
	EXPECT_THAT(fired, ElementsAre("1:boss", "1:boss"));

	level->StoreCustomEventID("boss", 35);
	level->ForceStopLogic();
	level->TriggerEventID("boss", EventFinished);
	EXPECT_EQ(fired.size(), 2u);
	EXPECT_EQ(level->TryGetCustomEventID("boss", 20), 35);
	EXPECT_EQ(level->TryGetCustomEventID("other", 20), 20);
}

TEST(LogicTest, ACollisionGroupHurtsOnce) {
	Flight flight;
	std::vector<int> groups;
	for (int i = 0; i < 2; i++) {
		const auto scope = Logic_Base::NewCollisionGroup();
		groups.push_back(Logic_Base::CurrentCollisionCreationID());
	}
	EXPECT_THAT(groups, ElementsAre(1, 3));
	EXPECT_EQ(Logic_Base::CurrentCollisionCreationID(), 0);
	EXPECT_TRUE(Logic_Base::IsCollisionGroupAndReset(1));
	EXPECT_FALSE(Logic_Base::IsCollisionGroupAndReset(1));
	EXPECT_TRUE(Logic_Base::IsCollisionGroupAndReset(3));
	Logic::KillCurrentGameObjectsInstantly();
	EXPECT_TRUE(Logic_Base::IsCollisionGroupAndReset(1)) << "a forgotten group may hurt";
}

TEST(ArtModeTest, TurnsFollowTheTurnRate) {
	Flight flight;
	flight.Fly(10);
	Logic::SetNextStartingLevelSettings("level_zenmode", &LevelSetups::GetLevelStaticData("level_zenmode"), 0, 0);
	Logic::SwitchLogic("level_zenmode");
	const auto turnedIn20Seconds = [&] {
		float degrees = 0;
		Vec3 forward = flight.world().PlayerLerper()->Forward();
		flight.Fly(20, [&] {
			degrees += AngleBetween(forward, flight.world().PlayerLerper()->Forward());
			forward = flight.world().PlayerLerper()->Forward();
		});
		return degrees;
	};
	flight.Fly(1);
	Logic_Zen::SetUserTurnRate(1);
	flight.Fly(20); // until the first of these bits are reached
	const float strong = turnedIn20Seconds();
	EXPECT_GT(strong, 30);
	Logic_Zen::SetUserTurnRate(0);
	flight.Fly(20);
	EXPECT_LT(turnedIn20Seconds(), strong / 3); // only the return to the origin height remains
	EXPECT_FALSE(Player::IsPlayerAliveAndActive());
}
