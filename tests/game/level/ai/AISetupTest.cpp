#include "game/level/Workbench.h"
#include "game/level/ai/AISetups.h"

namespace {

using LogicState = AISetup::LogicState;

struct AISetupTest : Workbench {
	AISetupTest() { trace.clear(); }

	template<char letter> static void Trace(const StateParameters&) { trace += letter; }
	void Tick() { ai.UpdateTick4Mover(wall, 0.1f); }

	static inline std::string trace;
	LevelObject& wall = LevelCreator_InfiniteWalls::createWall_VH(stepper, true, 2, 0.5f);
	AISetup& ai = AISetups::init_NULL(wall);
};

TEST_F(AISetupTest, ActionsMayRemoveThemselvesAndAppendOthers) {
	ai.AddStateAction(LogicState::Always, Trace<'a'>);
	ai.AddStateAction(LogicState::Always, [](const StateParameters& values) {
		trace += 'x';
		for (int i = 0; i < 5; i++) values.myAI.AddStateAction(LogicState::Always, Trace<'c'>);
		values.myAI.HACKRemoveThisActionWhileIterating = true;
	});
	ai.AddStateAction(LogicState::Always, Trace<'b'>);
	ai.AddStateAction(LogicState::Last, Trace<'!'>);
	Tick();
	Tick();
	EXPECT_EQ(trace, "axbcccccabccccc");
}

TEST_F(AISetupTest, ATickEndsAfterFifteenStateChanges) {
	const AISetup::Action toggle = [](const StateParameters& values) {
		trace += '.';
		LogicState& state = values.myAI.curState;
		state = state == LogicState::Idle ? LogicState::CanSeePlayer : LogicState::Idle;
	};
	ai.AddStateAction(LogicState::Idle, toggle);
	ai.AddStateAction(LogicState::CanSeePlayer, toggle);
	Tick();
	EXPECT_EQ(trace.size(), 15u);
}

TEST_F(AISetupTest, OffsetsAccumulateOnlyWhenSummed) {
	ai.AddStateAction(LogicState::Always, [](const StateParameters& values) { values.myAI.aiUV_ResetOnEachFrame.x++; });
	for (int i = 0; i < 3; i++) Tick();
	EXPECT_EQ(ai.aiUV_ResetOnEachFrame.x, 1);
	ai.positionEvaluationMode = AISetup::PositionMode::SummedToPrevious;
	for (int i = 0; i < 3; i++) Tick();
	EXPECT_EQ(ai.aiUV_ResetOnEachFrame.x, 3);
}

TEST_F(AISetupTest, KillActionsRunOnce) {
	ai.AddStateAction(LogicState::Killed, Trace<'k'>);
	Tick();
	EXPECT_EQ(trace, "");
	ai.CallKillEvents(wall);
	ai.CallKillEvents(wall);
	EXPECT_EQ(trace, "k");
}

TEST_F(AISetupTest, BuildersShareOneStackWhichIsRecycledClean) {
	AISetups::init_LaserBeamUp(wall, AISetups::init_LaserBeam_S(0));
	AISetups::init_Rotator_Free(wall, AISetups::init_Rotator_Free_S(0, 100));
	EXPECT_FALSE(AISetups::init_BossKillEvent(wall, AICreationSettings::empty())) << "no event id";
	EXPECT_EQ(ai.Actions(LogicState::Always).size(), 2u);
	wall.SetOrientationForYAlignedMesh(Direction::ToPlayer);
	MoveTo(wall, 20);
	Step(10);
	ASSERT_TRUE(ai.canSeePlayer());

	const int idleWeapons = EnemyWeaponSetup::Pool().IdleCount();
	LevelObjectBase::ForceTerminateAllObjects();
	EXPECT_EQ(EnemyWeaponSetup::Pool().IdleCount(), idleWeapons + 1);
	EXPECT_TRUE(ai.Actions(LogicState::Always).empty());
	EXPECT_FALSE(ai.GetWeapon(0));
	EXPECT_FALSE(ai.canSeePlayer());
	EXPECT_EQ(ai.curState, LogicState::Idle);
	EXPECT_EQ(ai.Sight().SightMode, AISight::SightDirection::FrustumForward);
	EXPECT_TRUE(Same(ai.objectRotation, Quat()));
}

TEST_F(AISetupTest, MakersScaleWithTheDifficulty) {
	using namespace AISetups;
	EXPECT_FLOAT_EQ(init_Guillotine_S(0, 30, false, true).Frequency(), 30);
	EXPECT_FLOAT_EQ(init_Guillotine_S(25, 30, false, true).Frequency(), 3);
	EXPECT_FLOAT_EQ(init_VH_PingPong_S(10, {-1, 1}, true, 3, 0).Speed(), 1.65f);
	EXPECT_TRUE(Near(init_Rotator_VH_FlipOnce_S(30, true, 40).Range(), Vec2{21.2f, 31.2f}));
	EXPECT_TRUE(Near(init_Rotate_FlipVH_Looping_S(0, 10, 0).FlipsAt(), Vec2{0.15f, 0.85f}));
	EXPECT_TRUE(Near(init_Rotate_FlipVH_Looping_S(30, 10, 0).FlipsAt(), Vec2{0.45f, 0.55f}));
}

} // namespace
