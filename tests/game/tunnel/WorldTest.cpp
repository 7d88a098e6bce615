#include "game/tunnel/Chain.h"

#include <gtest/gtest.h>

// A point on the right wall, where a rim would run.
static Vec3 Wall(const WorldBit& bit, float lerp) {
	GameSplinePoint point;
	bit.GetPoint(lerp, point);
	return point.pos + point.right * 9;
}

static void ExpectSeamless(const World& world) {
	for (size_t i = 1; i < world.Bits().size(); i++) {
		const WorldBit &before = *world.Bits()[i - 1], &bit = *world.Bits()[i];
		ASSERT_EQ(bit.prevBit, &before);
		ASSERT_EQ(before.nextBit, &bit);
		ASSERT_EQ(before.endMeters_Norm, bit.startMeters_Norm);
		GameSplinePoint end, start;
		before.GetPoint(1, end);
		bit.GetPoint(0, start);
		ASSERT_LT(Distance(end.pos, start.pos), 5e-4f);
		ASSERT_LT(AngleBetween(end.forward, start.forward), 0.1f);
		ASSERT_LT(AngleBetween(end.rot(), start.rot()), 0.2f);
		ASSERT_LT(AngleBetween(Wall(before, 1) - Wall(before, 0.997f), Wall(bit, 0.003f) - Wall(bit, 0)), 2);
	}
}

TEST(WorldTest, LerpersArePlacedAtTheRequestedMeter) {
	Chain chain;
	for (int i = 0; i < 6; i++) chain.AddStraight(25);
	World& world = chain.world();
	const Lerper& near = world.addLerper(0, nullptr, Lerper::LerperType::Near);
	world.addLerper(25, &near, Lerper::LerperType::Player);
	world.addLerper(105, &near, Lerper::LerperType::Far);
	EXPECT_EQ(world.PlayerLerper()->currentBit, world.Bits()[1]); // exactly on the seam: the later bit
	EXPECT_EQ(world.PlayerLerper()->bitLerp, 0);
	EXPECT_NEAR(world.FarLerper()->gameMeter_Norm, 105, 1e-3f);
	EXPECT_NEAR(world.FarLerper()->Pos().z, 105, 1e-2f);
	EXPECT_NEAR(world.FarLerper()->GetDistance2LerperInMeters(*world.PlayerLerper()), 80, 1e-2f);
	EXPECT_TRUE(world.FarLerper()->IsFutureOf(near));
}

// Ten kilometers of turns with an origin shift after each bit, as TunnelManager does it.
TEST(WorldTest, TheChainStaysSeamlessShortAndNearTheOrigin) {
	Chain chain;
	RecyclableRandomStates random;
	World& world = chain.world();
	for (int i = 0; i < 8; i++) chain.AddRandom(random);
	Lerper& near = world.addLerper(0, nullptr, Lerper::LerperType::Near);
	world.addLerper(5, &near, Lerper::LerperType::Player);
	world.addLerper(60, &near, Lerper::LerperType::Far);

	for (float flown = 0; flown < 10000;) {
		const float step = near.currentBit->LengthGameMeters() - near.MeterInBit() + 0.1f;
		for (Lerper* lerper : {world.NearLerper(), world.PlayerLerper(), world.FarLerper()})
			lerper->StepAndCreateMore(step);
		flown += step;
		world.ProcessAndRenderAllBits(0.1f);
		chain.AddRandom(random);

		const Vec3 before = world.PlayerLerper()->Pos() - world.FarLerper()->Pos();
		Vec3 shift;
		float metersSkipped;
		ASSERT_TRUE(world.ReAlignSplinesAndLerpers2Origo(shift, metersSkipped));
		Lerper::ReAlignAllLerpersAndMeters(shift, -metersSkipped);
		world.MoveMeters(-metersSkipped);
		ASSERT_EQ(world.Bits()[0]->startMeters_Norm, 0) << "large meters lose their precision";
		ASSERT_LT(Distance(before, world.PlayerLerper()->Pos() - world.FarLerper()->Pos()), 1e-3f);
		ASSERT_LT(Length(world.FarLerper()->Pos()), 400);
		ASSERT_EQ(world.Bits().size(), 8u);
		ASSERT_FALSE(world.ReAlignSplinesAndLerpers2Origo(shift, metersSkipped));
		ExpectSeamless(world);
	}
}

TEST(WorldTest, TheNumberOfBitsIsLimited) {
	Chain chain;
	for (int i = 0; i < 105; i++) chain.AddStraight(20);
	EXPECT_EQ(chain.world().Bits().size(), 101u);
}

TEST(WorldTest, NewBitsTakeTheNewSize) {
	Chain chain;
	const WorldBit& before = chain.AddStraight(20);
	WorldCreator::NewTunnelDim(10, 4);
	EXPECT_EQ(WorldCreator::TunnelAspect(), 2.5f);
	EXPECT_EQ(chain.AddStraight(20).bitDimensions.Width(), 10);
	EXPECT_EQ(before.bitDimensions.Width(), 9);
}

TEST(WorldTest, OnlyTheFirstWorldCreatorIsUsed) {
	Chain chain;
	for (const float length : {40.0f, 50.0f}) {
		const Ref<SceneObject> owner = SceneObject::New("Creator");
		owner->SetActive(false);
		owner->Add<WorldCreator>().defaultBitLength = length;
		owner->SetActive(true);
	}
	EXPECT_EQ(WorldCreator::DefaultBitLength(), 40);
}

TEST(BitsFactoryTest, TurnsByTheRequestedAngle) {
	Chain chain;
	const WorldBit& bit = chain.Add(TurnSetup::NewTurn_Right(60, 25)); // 15 degrees plus one extra step
	GameSplinePoint start, end;
	bit.GetPoint(0, start);
	bit.GetPoint(1, end);
	EXPECT_NEAR(AngleBetween(start.rot() * Euler({0, 5 * 3.75f, 0}), end.rot()), 0, 0.1f);
	EXPECT_GT(end.pos.x, 0);
	EXPECT_NEAR(bit.LengthGameMeters(), 25, 0.1f);

	const WorldBit& rolled = chain.Add(TurnSetup::NewTurn_RollCW(40, 50), {}, BitType::Straight);
	GameSplinePoint from, to;
	rolled.GetPoint(0, from);
	rolled.GetPoint(1, to);
	EXPECT_NEAR(AngleBetween(from.rot() * Euler({0, 0, -20}), to.rot()), 0, 0.1f);
	EXPECT_NEAR(chain.Add(TurnSetup::NewTurn_Straight(98), {}, BitType::Spline).LengthGameMeters(), 100, 5);
}
