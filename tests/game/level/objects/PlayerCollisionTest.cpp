#include "Arena.h"

#include "visuals/catalog/WallSetups.h"

using PlayerCollisionTest = Arena;

// Each frame covers 3.3 m, and the spacing puts the objects at every phase of a frame.
TEST_F(PlayerCollisionTest, NothingIsSkippedAt100MetersPerSecondAnd30FramesPerSecond) {
	static int triggers;
	triggers = 0;
	constexpr int COUNT = 12;
	SetSpeed(100);
	for (int i = 0; i < COUNT; i++) {
		const float meters = 10 + 7.03f * float(i);
		Wall(meters);
		Spawn("credit", meters + 1, {1.2f, 0});
		LevelObject& trigger = Spawn("event", meters + 3, {}, MeshSettings::emptyDim(Vec2{20, 20}));
		trigger.SetCollisionEventCallback(
			[](const LevelObjectBase::CallbackData& data) { triggers += data.logicEventID == "gate"; }, *logic, "gate");
	}
	Step(35, 1 / 30.0);
	EXPECT_EQ(triggers, COUNT);
	EXPECT_EQ(touches, 3 * COUNT);
	EXPECT_EQ(RootCount(), 0);
}

TEST_F(PlayerCollisionTest, AWallThatSwingsTowardsTheShipCannotJumpOverIt) {
	constexpr int COUNT = 20;
	SetSpeed(15);
	for (int i = 0; i < COUNT; i++) {
		// Hinged 5 m to the right; the end in the ship's path comes at it at 25 m/s.
		LevelObject& wall = Wall(15 + 4.03f * float(i), {7, 2}, {5, 0});
		EachTick(wall, [](const StateParameters& values) {
			const float distance = Clamp(values.MeterDistance2Player_Zero(), -2, 2);
			values.myAI.objectRotation = Euler({0, 19 * distance, 0});
		});
	}
	world.FlyFor(7);
	EXPECT_EQ(touches, COUNT);
}

TEST_F(PlayerCollisionTest, APassedPlateDoesNotSwingAtAShipThatABossHolds) {
	static float heading;
	heading = 90; // edge-on, to the right of the ship
	LevelObject& plate = Wall(3, {4, 2}, {3, 0});
	EachTick(plate, [](const StateParameters& values) { values.myAI.objectRotation = Euler({0, heading, 0}); });
	SetSpeed(10);
	world.FlyFor(0.4f);
	SetSpeed(0);
	ASSERT_LT(plate.GetLocal2Player().z, 0);
	ASSERT_EQ(touches, 0);

	Logic_Base::curLevelState() = Logic_Base::BossMode::BossBattle;
	for (int frame = 0; frame < 45; frame++) {
		heading -= 2;
		Step();
	}
	Logic_Base::curLevelState() = Logic_Base::BossMode::StillPlaying;
	EXPECT_EQ(touches, 0);
}

TEST_F(PlayerCollisionTest, AHoleLetsThroughButTheWallAroundItDoesNot) {
	using Triangle = ShapeSetup_WallTriangle;
	MeshSettings mesh = MeshSettings::emptyDim(Vec2{12.4f, 12.4f});
	mesh.holeSizing = Triangle::HoleSizeHelper(Triangle::TriangleHoleSize::Square_25_25);
	constexpr Vec2 HOLE{2.8f, 6.2f}; // a notch in the right edge
	SetSpeed(100);
	LevelObject& wall = Spawn("wall_triangle_holed", 20, -HOLE, mesh);
	Spawn("wall_triangle_holed", 30, {5, -11}, mesh); // the empty corner of its box
	Step(1, 1 / 30.0);
	EXPECT_TRUE(RayHitsThrough(wall, HOLE).empty());
	EXPECT_EQ(RayHitsThrough(wall, {-HOLE.x, HOLE.y}).size(), 1);
	Step(15, 1 / 30.0);
	EXPECT_EQ(touches, 0);
	Spawn("wall_triangle_holed", 20, {HOLE.x, -HOLE.y}, mesh);
	Step(15, 1 / 30.0);
	EXPECT_EQ(touches, 1);
}

TEST_F(PlayerCollisionTest, ACollisionGroupHurtsOnceButEveryPieceScores) {
	{
		const auto group = Logic_Base::NewCollisionGroup();
		Wall(10);
		Wall(10);
		Wall(12);
	}
	Wall(14).collideCheckMode = CollisionMode::Ignore;
	SetSpeed(30);
	world.FlyFor(1);
	EXPECT_EQ(touches, 1);
	EXPECT_EQ(GameManager::SummedScores().sumEnemyScore, 3 * 10);
}

TEST_F(PlayerCollisionTest, AMineThatGoesOffWhenTouchedIsKilledOnce) {
	EntryOf(Wall(5)).onCollided2Player_call = [](LevelObjectBase& mine) {
		LevelObjectBase::CauseRadiusDamage(Target(mine), 3, 100);
	};
	SetSpeed(30);
	world.FlyFor(0.5f);
	EXPECT_EQ(GameManager::SummedScores().sumEnemyScore, 20);
}
