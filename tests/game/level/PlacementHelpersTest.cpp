#include "game/level/Workbench.h"
#include "game/level/ai/AISetup.h"
#include "visuals/lasers/VolumeLaser.h"

namespace {

using PlacementHelpersTest = Workbench;
using enum Direction;

struct Wall {
	Direction side;
	Vec3 inwards;
	float distance; // from the middle of the tunnel
};
constexpr Wall WALLS[] = {
	{ToLeft, {1, 0, 0}, 9}, {ToRight, {-1, 0, 0}, 9}, {ToUp, {0, -1, 0}, 6}, {ToDown, {0, 1, 0}, 6}};

TEST_F(PlacementHelpersTest, TurretsStandOnEachTunnelWallEvenlySpaced) {
	for (const Wall& wall : WALLS)
		for (int i = 0; i < 4; i++) {
			SCOPED_TRACE(testing::Message() << "wall " << int(wall.side) << ", turret " << i);
			LevelObject& turret =
				*LevelCreator_Turret::createAnyParentedEnemy(me, "pyramid", wall.side, 6, 0, nullptr, {});
			LevelCreator::SetupTunnelFacePosBySpacing(me, turret, wall.side, i, 4);
			Step();

			const Vec3 foot = OnCrossSection(turret, {0, turret.GetMeshOOBB().Bot(), 0});
			EXPECT_NEAR(Dot(foot, wall.inwards), -wall.distance, 1e-3f);
			EXPECT_LT(Distance(OnCrossSection(turret, Vec3::Up) - foot, wall.inwards), 1e-3f);
			const float along = wall.inwards.x != 0 ? foot.y / 6 : foot.x / 9;
			EXPECT_NEAR(along, -0.75f + 0.5f * float(i), 1e-3f);
			EXPECT_EQ(turret.CurHealth(), 3);
		}
}

TEST_F(PlacementHelpersTest, AStripFillsTheNearFaceFirst) {
	LevelObject& bar = LevelCreator_InfiniteWalls::createWall_VH(stepper, false, 4, 0.5f);
	LevelCreator_Turret::createTurret_Attach2Surface_WideStrip(me, bar, ToPlayer, 0, 5);
	Step();

	ASSERT_EQ(bar.childObjs.size(), 5u);
	for (int i = 0; i < 5; i++) {
		SCOPED_TRACE(i);
		const LevelObjectBase& turret = *bar.childObjs[i];
		const float outwards = i < 3 ? -1 : 1;
		const Vec3 foot{4.65f * float(i % 3 - 1), 0, 0.15f * outwards};
		EXPECT_LT(Distance(OnCrossSection(turret), foot), 1e-3f);
		EXPECT_LT(Distance(OnCrossSection(turret, Vec3::Up), foot + Vec3::Forward * outwards), 1e-3f);
		EXPECT_EQ(turret.GetOrigObjectRefName(), i % 2 ? "pyramid" : "sentry");
		EXPECT_NEAR(turret.debugGetAI()->GetWeapon(0)->cooldownTimer.Time(), -0.1f * float(i), 0.02f);
	}
}

TEST_F(PlacementHelpersTest, APlateCarriesTurretsOnBothFacesAndATriangleOnlyOne) {
	using LevelCreator::AttachCenteringMode;
	LevelObject& plate = LevelCreator_Walls::createWall_Hexagon(stepper, {2.77f, 2.13f}, {}, {});
	LevelCreator_Turret::createTurret_Attach_FlipSides(me, plate, 0, 2, AttachCenteringMode::OOBBCenter);
	LevelObject& triangle = LevelCreator_Walls::createWall_FreeTriangle(stepper, 6, {}, 3);
	LevelCreator_Turret::createTurret_Attach_FlipSides(me, triangle, 0, 3, AttachCenteringMode::TriangleCenter);
	Step();

	ASSERT_EQ(plate.childObjs.size(), 2u);
	EXPECT_LT(Distance(OnCrossSection(*plate.childObjs[0]), {0, 0, -0.15f}), 1e-3f);
	EXPECT_LT(Distance(OnCrossSection(*plate.childObjs[1]), {0, 0, 0.15f}), 1e-3f);
	ASSERT_EQ(triangle.childObjs.size(), 1u);
	EXPECT_LT(Distance(OnCrossSection(*triangle.childObjs[0]), {0, -4.1f, -0.15f}), 0.1f);
}

TEST_F(PlacementHelpersTest, SixFreeTrianglesPointAtTheirCenter) {
	for (int part = 0; part < 6; part++) {
		LevelObject& triangle = LevelCreator_Walls::createWall_FreeTriangle(stepper, 6, {1, 2}, part);
		Step();
		EXPECT_LT(Distance(OnCrossSection(triangle, {0, 6, 0}), {1, 2, 0}), 0.15f) << part;
	}
}

TEST_F(PlacementHelpersTest, BarsAndItemsStayInsideTheTunnel) {
	for (const float lerp : {0.0f, 1.0f}) {
		LevelCreator_InfiniteWalls::createWall_VH(stepper, true, 4, lerp);
		LevelCreator_InfiniteWalls::createWall_VH(stepper, false, 4, lerp);
		LevelCreator_BonusItems::createBonus_Item(stepper, "shield", lerp, lerp);
		LevelCreator_BonusItems::createTarget_Practice(stepper, lerp, 1 - lerp);
	}
	Step();

	ASSERT_EQ(Roots().size(), 8u);
	for (const LevelObjectBase* object : Roots()) {
		const Vec3 center = OnCrossSection(*object), half = object->GetMeshOOBB().RawHalfSize();
		// Each touches two walls or more; bars reach a little into them.
		EXPECT_NEAR(std::abs(center.x) + half.x, 9.15f, 0.16f) << object->GetOrigObjectRefName();
		EXPECT_NEAR(std::abs(center.y) + half.y, 6.15f, 0.16f) << object->GetOrigObjectRefName();
	}
}

TEST_F(PlacementHelpersTest, TheBeamSpansItsPortsUntilOneIsDestroyed) {
	for (const Wall& wall : WALLS)
		for (const bool moving : {false, true}) {
			SCOPED_TRACE(testing::Message() << "wall " << int(wall.side) << ", moving " << moving);
			{
				const auto structure = LevelObjectBase::NewStructure();
				const Direction opposite = Direction_Extensions::Opposide(wall.side);
				LevelCreator_Structures::createLaserPorts(me, true, false, wall.side, 0.25f, moving);
				LevelCreator_Structures::createLaserPorts(me, false, false, opposite, 0.25f, moving);
			}
			ASSERT_EQ(Roots().size(), 3u);
			LevelObjectBase &beam = *Roots()[0], &first = *Roots()[1], &second = *Roots()[2];

			float lowest = 100, highest = -100;
			for (int frame = 0; frame < 130; frame++) { // one full swing
				Step();
				const Vec3 from = first.GetLastKnownPosition(PositionType::MassCenter);
				const Vec3 to = second.GetLastKnownPosition(PositionType::MassCenter);
				ASSERT_TRUE(beam.hackLaser);
				ASSERT_TRUE(Same(beam.hackLaser->From(), from) && Same(beam.hackLaser->To(), to));
				for (const Vec3 end : {from, to}) { // the hit box follows
					const Vec3 local = beam.GetCurrentFrameData().ToLocal(end);
					ASSERT_LT(Length(Vec2{local.y, local.z}), 1e-2f);
					ASSERT_LT(std::abs(local.x), beam.GetMeshOOBB().Right());
				}
				const Vec3 port = OnCrossSection(first);
				const float along = wall.inwards.x != 0 ? port.y / 6 : port.x / 9;
				lowest = std::min(lowest, along);
				highest = std::max(highest, along);
			}
			EXPECT_NEAR(lowest, moving ? -1 : -0.5f, 0.01f);
			EXPECT_NEAR(highest, moving ? 1 : -0.5f, 0.01f);

			const auto isHitBeside = [&](float meters) { // of the axis
				const LevelObjectBase::PreviousFrameData& pose = beam.GetCurrentFrameData();
				LevelObjectBase::CollisionInfo hit;
				return beam.IsOOBBCollision2Player(pose.ToWorld({0, meters, -3}), pose.ToWorld({0, meters, 3}), hit);
			};
			EXPECT_TRUE(isHitBeside(0.4f));
			EXPECT_FALSE(isHitBeside(0.6f)) << "in the faint part of the glow";

			const int lasers = VolumeLaser::ActiveCount();
			second.CauseDamage(DamageType::Laser, 100);
			Step();
			EXPECT_EQ(Roots(), std::vector{&first});
			EXPECT_EQ(VolumeLaser::ActiveCount(), lasers - 1);
			LevelObjectBase::ForceTerminateAllObjects();
		}
}

TEST_F(PlacementHelpersTest, TheBeamIsAsThickAsItsPortsHaveGrown) {
	{
		const auto structure = LevelObjectBase::NewStructure();
		LevelCreator_Structures::createLaserPorts(me, true, false, ToLeft, 0.5f, false);
		LevelCreator_Structures::createLaserPorts(me, false, false, ToRight, 0.5f, false);
	}
	for (const auto& [meters, size] : {std::pair{100.0f, 0.0f}, {95.0f, 0.5f}, {80.0f, 1.0f}}) {
		MoveTo(*Roots()[1], meters);
		MoveTo(*Roots()[2], meters);
		Step(2);
		EXPECT_NEAR(Roots()[0]->hackLaser->LaserRenderer().boneEnd->LocalScale().y, size, 0.05f) << meters;
	}
}

TEST_F(PlacementHelpersTest, ABeamGoesOutWhenABossStopsTheShip) {
	{
		const auto structure = LevelObjectBase::NewStructure();
		LevelCreator_Structures::createLaserPorts(me, true, false, ToLeft, 0.5f, true);
		LevelCreator_Structures::createLaserPorts(me, false, false, ToRight, 0.5f, true);
	}
	Step(10);
	EXPECT_EQ(Roots().size(), 3u);
	Logic_Base::curLevelState() = Logic_Base::BossMode::BossBattle;
	ASSERT_TRUE(Player::IsHeldByBoss());
	Step();
	EXPECT_EQ(Roots().size(), 2u) << "only the ports are left";
	Logic_Base::curLevelState() = Logic_Base::BossMode::StillPlaying;
}

TEST_F(PlacementHelpersTest, AnUnknownNameLogsOneErrorAndPlacesNothing) {
	world.Engine().ExpectError("teapot");
	const size_t errors = world.Engine().Errors().size();
	EXPECT_FALSE(LevelCreator_Turret::createAnyParentedEnemy(me, "teapot", ToDown, 0, 0, nullptr, {}));
	LevelCreator_BonusItems::createBonus_Item(stepper, "teapot", 0.5f, 0.5f);
	Step();
	EXPECT_TRUE(Roots().empty());
	EXPECT_EQ(world.Engine().Errors().size(), errors + 2);
}

} // namespace
