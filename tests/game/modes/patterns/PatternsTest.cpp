#include "game/modes/patterns/EnemyPatterns.h"
#include "game/modes/patterns/ItemPatterns.h"
#include "game/modes/patterns/PatternFixture.h"
#include "game/modes/patterns/WallPatterns.h"

#include <set>

using namespace Patterns;
using enum RandomGenerator;
using testing::ElementsAre;

namespace {

using PatternsTest = PatternFixture;

bool IsVertical(const LevelObjectBase& bar) { return bar.GetMeshOOBB().Height() > 12; }
// Without the bevels.
int WidthOf(const LevelObjectBase& bar) {
	return ToInt(std::min(bar.GetMeshOOBB().Width(), bar.GetMeshOOBB().Height()) + 0.3f);
}

} // namespace

// A changed number of draws would change every later object of a seeded stage.
TEST_F(PatternsTest, EachEventMakesItsFixedDrawsAndObjects) {
	struct Case {
		Pattern pattern;
		Draws draws;
		std::vector<std::string_view> roots;
	};
	const Draws laserDraws = {{Walls_2nd, 1}, {Enemy_1st, 1}, {Enemy_2nd, 1}};
	const Draws rollerDraws = {{Item_1st, 1}, {Item_2nd, 1}, {Enemy_2nd, 1}};
	const Case cases[] = {
		{onWall_SimpleSquare_Lerp, {{Walls_2nd, 2}}, {"wall_square"}},
		{onWall_SimpleSquare_LerpInv, {{Walls_2nd, 2}}, {"wall_square"}},
		{onRandomWall, {{Walls_1st, 1}, {Walls_2nd, 2}}, {"wall_square"}},
		{onWall_RollerPlate, {{Walls_1st, 2}, {Walls_2nd, 2}}, {"wall_square"}},
		{onWall_BarRoller_WithTurrets, rollerDraws, {"wall_square"}},
		{onWall_RollerBlock_WithTurrets, rollerDraws, {"wall_square"}},
		{onLaserPort_Lerp, laserDraws, {"laserwall", "laserport", "laserport"}},
		{onLaserPort_PingPong, laserDraws, {"laserwall", "laserport", "laserport"}},
		{onTarget_Practice, {{Item_2nd, 2}}, {"practice"}},
		{onTowerStructure_WithTurret, {{Item_1st, 1}}, {"stand"}},
		{onItem_Bonus, {{Item_1st, 2}, {Item_2nd, 2}}, {}}, // probability 0
		{onItem_SpeedDoubleChoice, {{Item_1st, 2}}, {"speedup", "slowdown"}},
		{onItem_Credit, {{Item_2nd, 2}}, {"credit"}},
		{onItem_Shield, {{Item_2nd, 2}}, {"shield"}},
		{onItem_Recharge, {{Item_2nd, 2}}, {"recharge"}},
		{onItem_ShiedMaxUp, {{Item_2nd, 2}}, {"shieldincrease"}},
		{onItem_Slowdown, {{Item_2nd, 2}}, {"slowdown"}},
		{onItem_Speedup, {{Item_2nd, 2}}, {"speedup"}},
	};
	for (const Case& c : cases) {
		SCOPED_TRACE(&c - cases);
		EXPECT_EQ(CountDraws(c.pattern), c.draws);
		std::vector<std::string_view> roots;
		for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems())
			roots.push_back(root->GetOrigObjectRefName());
		EXPECT_EQ(roots, c.roots);

		for (const EventType other : {EventType::Event_Series_Start, EventType::Event_Series_End}) {
			EXPECT_EQ(CountDraws(c.pattern, other), Draws{});
			EXPECT_TRUE(LevelObjectBase::activeMoverItems().empty());
		}
	}
}

TEST_F(PatternsTest, FixedBarsProgressAcrossTheTunnel) {
	const auto offsetOfNextBar = [&] {
		const LevelObjectBase& bar = *Place(onWall_SimpleSquare_Lerp).at(0);
		EXPECT_EQ(WidthOf(bar), 4) << "narrower bars are widened";
		return IsVertical(bar) ? bar.GetPosUV().x / 9 : bar.GetPosUV().y / 6;
	};
	EXPECT_EQ(offsetOfNextBar(), 0) << "a single bar stands in the middle";

	StartSeries(5);
	for (const float expected : {-0.7f, -0.5f, 0.0f, 0.5f, 0.7f}) { // the outer ones are pushed inside
		EXPECT_NEAR(offsetOfNextBar(), expected, 0.1f);
		series->EventCounter++;
	}
}

TEST_F(PatternsTest, MovingBarsGetWiderFasterAndMoreFrequentWithDifficulty) {
	struct Case {
		int difficulty, percent, maxWidth;
		float frequency;
	};
	for (const Case c : {Case{0, 80, 3, 1}, Case{5, 98, 7, 3}, Case{40, 98, 7, 3}}) {
		SetDifficulty(c.difficulty);
		int placed = 0, maxWidth = 0;
		for (int i = 0; i < 400; i++) {
			ASSERT_EQ(CountDraws(onWall_SimpleSquare_PingPong), (Draws{{Walls_1st, 1}, {Walls_2nd, 2}}));
			if (LevelObjectBase::activeMoverItems().empty()) continue;
			const LevelObjectBase& bar = *LevelObjectBase::activeMoverItems()[0];
			placed++;
			maxWidth = std::max(maxWidth, WidthOf(bar));
			ASSERT_EQ(ActionSettings(bar).Frequency(), c.frequency);
			ASSERT_NE(ActionSettings(bar).ImVertical(), IsVertical(bar)) << "it moves across its length";
		}
		EXPECT_NEAR(placed / 4.0, c.percent, 5);
		EXPECT_EQ(maxWidth, c.maxWidth);
	}
}

TEST_F(PatternsTest, LaserPortsFaceEachOtherInOneStructureThatHurtsOnlyOnce) {
	for (int i = 0; i < 12; i++) {
		const Objects placed = Place(onLaserPort_Lerp);
		const Vec2 a = placed.at(1)->GetPosUV(), b = placed.at(2)->GetPosUV();
		EXPECT_TRUE((a.x == b.x && a.y == -b.y && std::abs(a.y) == 6) ||
					(a.y == b.y && a.x == -b.x && std::abs(a.x) == 9));
		EXPECT_EQ(LevelObjectBase::CountSiblingsAlive(placed[0]->myStructureID), 3);
		EXPECT_TRUE(placed[0]->IsCollisionGroupOK()) << "the beam";
		for (const int port : {1, 2}) EXPECT_FALSE(placed[port]->IsCollisionGroupOK());
	}
}

TEST_F(PatternsTest, PyramidsStandInARowOfOneToThree) {
	std::set<size_t> counts;
	for (int i = 0; i < 30; i++) {
		const Draws draws = CountDraws(onMissilePyramidStrip);
		const Objects& row = LevelObjectBase::activeMoverItems();
		counts.insert(row.size());
		EXPECT_EQ(draws, (Draws{{Enemy_2nd, 2 + int(row.size())}}));
		for (size_t n = 1; n < row.size(); n++) {
			const Vec2 step = row[n]->GetPosUV() - row[n - 1]->GetPosUV();
			EXPECT_THAT(Length(step) * float(row.size()),
						testing::AnyOf(testing::FloatNear(18, 0.01f), testing::FloatNear(12, 0.01f)));
		}
	}
	EXPECT_THAT(counts, ElementsAre(1, 2, 3));
}

TEST_F(PatternsTest, RollersCarryUpToTheSeriesTurretCount) {
	for (const int maxTurrets : {0, 2}) {
		Settings().SetTurretMaxCount(maxTurrets);
		int most = 0;
		for (int i = 0; i < 20; i++) most = std::max(most, CountChildren(Place(onWall_BarRoller_WithTurrets)));
		EXPECT_EQ(most, maxTurrets);
	}
}

TEST_F(PatternsTest, TheSpeedItemsAreMirrored) {
	const Objects items = Place(onItem_SpeedDoubleChoice);
	EXPECT_GT(Length(items.at(0)->GetPosUV()), 2);
	EXPECT_LT(Length(items.at(0)->GetPosUV() + items.at(1)->GetPosUV()), 0.3f);
}

TEST(RandomItemTest, FollowsTheWeightsOfItsGroup) {
	using enum Creator::BonusGroup;
	const auto firstPicks = [](Creator::BonusGroup group, int count) {
		std::string names;
		for (int i = 0; i < count; i++) names += std::string(getRandomItem(i, group)) + " ";
		return names;
	};
	EXPECT_EQ(firstPicks(Salder, 8), "credit shield shield shield recharge recharge shieldincrease credit ");
	EXPECT_EQ(firstPicks(Any, 6), "credit shield recharge shieldincrease slowdown speedup ");
	EXPECT_EQ(firstPicks(Tutorial, 5), "credit shield recharge shieldincrease credit ");
	EXPECT_EQ(firstPicks(Weapons, 6), "shield shield recharge recharge shieldincrease shield ");
	EXPECT_EQ(firstPicks(BasicOnly, 3), "credit shield credit ");
	EXPECT_EQ(firstPicks(Creator::BonusGroup(17), 6), firstPicks(Any, 6));
	EXPECT_EQ(getRandomItem(1024, Vurivaru), "shield");
}
