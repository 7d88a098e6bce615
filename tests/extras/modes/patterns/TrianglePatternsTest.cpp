#include "extras/modes/patterns/TriangleDoors.h"
#include "extras/modes/patterns/TriangleWalls.h"
#include "game/modes/patterns/PatternFixture.h"
#include "support/GameCrossSection.h"

#include <set>

using namespace Patterns;
using enum RandomGenerator;

namespace {

constexpr float RADIUS_Y = 6.2f; // of the padded tunnel

class TrianglePatternsTest : public PatternFixture {
protected:
	TrianglePatternsTest() { RandomCurrent::SetGenerator(logic->randomGenerators); }

	static const Lerper& PathAt(const LevelObjectBase& wall) { return *wall.PathLerper(); }

	// The share of the cross-section's cells at which a ship would hit one of the walls.
	static float BlockedShare(const Objects& walls) {
		CrossSection free = CrossSection::All();
		for (const LevelObjectBase* wall : walls) free = free & ~CrossSection::BlockedBy(*wall, PathAt(*wall), -1, 1);
		int blocked = 0;
		for (int cell = 0; cell < CrossSection::CELLS; cell++) blocked += !free.Contains(CrossSection::CenterOf(cell));
		return float(blocked) / CrossSection::CELLS;
	}
	// How far its AI has moved the wall on the cross-section.
	static Vec2 Slide(const LevelObjectBase* wall) { return wall->debugGetAI()->aiUV_ResetOnEachFrame; }
	static void ShootButton(LevelObjectBase& door) {
		door.childObjs.at(0)->CauseDamage(DamageType::Laser, LevelObjectBase::MAX_ALWAYS_KILL_DAMAGE);
	}
};

} // namespace

TEST_F(TrianglePatternsTest, PatternsMakeTheirFixedDrawsAndOnlyOnEvents) {
	EXPECT_EQ(CountDraws(onTriangleDoor), (Draws{{Walls_1st, 1}, {Walls_2nd, 6}}));
	EXPECT_EQ(CountDraws(onTriangleHexagonDoor), (Draws{{Walls_1st, 1}, {Walls_2nd, 6}}));
	EXPECT_EQ(CountDraws(onTriangleWallStrip), (Draws{{Walls_1st, 1}, {Walls_2nd, 9}}));
	const Draws looper = CountDraws(onTriangleLooper_WithTurret);
	const int turrets = CountChildren(LevelObjectBase::activeMoverItems());
	EXPECT_EQ(looper, (Draws{{Walls_1st, 1}, {Walls_2nd, 1}, {Enemy_2nd, 1 + turrets}}));

	for (const Pattern pattern :
		 {onTriangleDoor, onTriangleHexagonDoor, onTriangleWallStrip, onTriangleLooper_WithTurret}) {
		for (const EventType event : {EventType::Event_Series_Start, EventType::Event_Series_End}) {
			EXPECT_EQ(CountDraws(pattern, event), Draws{});
			EXPECT_TRUE(LevelObjectBase::activeMoverItems().empty());
		}
	}
}

TEST_F(TrianglePatternsTest, EachDoorOfARowOpensByItsOwnButton) {
	for (int i = 0; i < 10; i++) EXPECT_GT(BlockedShare(Place(onTriangleDoor)), 0.9f) << "all but the seams";

	const Objects doors = Place(onTriangleDoor);
	ASSERT_EQ(doors.size(), 6u);
	ShootButton(*doors[2]);
	ShootButton(*doors[3]);
	world.FlyFor(0.4f);
	std::vector<float> slides;
	for (const LevelObjectBase* door : doors) slides.push_back(Slide(door).y);
	EXPECT_THAT(slides,
				testing::Pointwise(testing::FloatEq(), std::vector<float>{0, 0, -2 * RADIUS_Y, 2 * RADIUS_Y, 0, 0}));
}

TEST_F(TrianglePatternsTest, TheHexagonOpensOutwardsWithItsLastButtonAndHurtsOnce) {
	const Objects doors = Place(onTriangleHexagonDoor);
	ASSERT_EQ(doors.size(), 6u);
	EXPECT_GT(BlockedShare(doors), 0.9f);
	EXPECT_TRUE(doors[0]->IsCollisionGroupOK());
	EXPECT_FALSE(doors[3]->IsCollisionGroupOK());
	EXPECT_FALSE(doors[5]->childObjs.at(0)->IsCollisionGroupOK());

	for (LevelObjectBase* door : doors) {
		EXPECT_EQ(Length(Slide(doors[0])), 0);
		ShootButton(*door);
		world.FlyFor(0.05f);
	}
	world.FlyFor(1);
	EXPECT_EQ(BlockedShare(doors), 0);
}

TEST_F(TrianglePatternsTest, ThePairsOfAStripShareHoleAndPhaseAndBite) {
	std::set<const ShapeCreationInfo*> meshes;
	for (int i = 0; i < 4; i++) {
		const Objects teeth = Place(onTriangleWallStrip);
		ASSERT_EQ(teeth.size(), 6u);
		for (const int lower : {0, 2, 4}) {
			EXPECT_EQ(&teeth[lower]->debugGetInfo(), &teeth[lower + 1]->debugGetInfo());
			EXPECT_FLOAT_EQ(Slide(teeth[lower]).y, -Slide(teeth[lower + 1]).y);
			meshes.insert(&teeth[lower]->debugGetInfo());
		}
	}
	EXPECT_GT(meshes.size(), 4u);

	const LevelObjectBase* const tooth = Place(onTriangleWallStrip).at(0);
	std::set<float> heights;
	while (tooth->GetMeterDistance2Player({}) > 65) {
		heights.insert(Slide(tooth).y);
		world.Engine().Step();
	}
	EXPECT_FLOAT_EQ(*heights.begin(), -2 * RADIUS_Y);
	EXPECT_FLOAT_EQ(*heights.rbegin(), 0);
}

TEST_F(TrianglePatternsTest, ALooperPointsIntoTheTunnelAndCarriesAtMostOneTurret) {
	std::set<std::pair<bool, int>> seen; // on the ceiling, turrets
	for (int i = 0; i < 40; i++) {
		const Objects placed = Place(onTriangleLooper_WithTurret);
		ASSERT_EQ(placed.size(), 1u);
		const float base = placed[0]->GetPosUV().y;
		const float tip = base + (placed[0]->BaseRot() * Vec3{0, placed[0]->GetMeshOOBB().Max.y, 0}).y;
		EXPECT_NEAR(std::abs(base), RADIUS_Y, 0.01f);
		EXPECT_NEAR(tip, 0, 0.5f);
		seen.emplace(base > 0, CountChildren(placed));
	}
	EXPECT_EQ(seen, (std::set<std::pair<bool, int>>{{false, 0}, {false, 1}, {true, 0}, {true, 1}}));
}
