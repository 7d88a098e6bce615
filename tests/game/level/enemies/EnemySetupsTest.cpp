#include "game/level/enemies/EnemySetups.h"

#include "game/flow/GameManager.h"
#include "game/level/Workbench.h"
#include "ui/hud/GUI_GameHUD.h"
#include "visuals/catalog/MeshPool.h"

namespace {

using EnemySetupsTest = Workbench;

TEST_F(EnemySetupsTest, EveryRecordHasItsMesh) {
	EXPECT_EQ(EnemySetups::RefNames().size(), 19u);
	for (const EnemySetup& setup : EnemySetups::All()) {
		EXPECT_EQ(EnemySetups::GetEnemy(setup.myEnemyRefName), &setup);
		if (setup.meshName == "event") continue;
		const ShapeCreationInfo* mesh = MeshPool::getOrCreateFromStore(setup.meshName, {});
		ASSERT_TRUE(mesh) << setup.meshName;
		EXPECT_TRUE(mesh->rayCaster || setup.collideMode != CollisionMode::BoundingBoxAndShapeRaycast)
			<< setup.meshName;
	}
	EXPECT_FALSE(EnemySetups::GetEnemy("Turret"));
}

TEST_F(EnemySetupsTest, RewardsGrowWithTheDifficulty) {
	EXPECT_EQ(EnemySetups::GetEnemy("turret")->Reward(0), 100);
	EXPECT_EQ(EnemySetups::GetEnemy("turret")->Reward(3), 160);
	EXPECT_EQ(EnemySetups::GetEnemy("laserport")->Reward(5), 224);
	EXPECT_EQ(EnemySetups::GetEnemy("wall_square")->Reward(50), 20);
}

TEST_F(EnemySetupsTest, OwnColorsFillWhatIsNotOverridden) {
	VisualSettings look = VisualSettings::DefaultEnemy(false, ColorSet::Gray, true, ColorSet::Red);
	EnemySetups::GetDefaultColors("shield", look);
	EXPECT_EQ(look.mainColor, ColorSet::Blue);
	EXPECT_EQ(look.laserEdgeColor, ColorSet::Red);
}

TEST_F(EnemySetupsTest, FlyingIntoAnObjectHasItsEffect) {
	struct Effect {
		std::string_view name;
		int shield = 0, maxShield = 0, score = 0, credits = 0;
		float speedFactor = 1;
	};
	const Effect effects[] = {
		{"credit", 0, 0, 0, 100},
		{"shield", 0, 0, 200}, // full already
		{"practice", -1},
		{"shield", 1, 0, 200},
		{"shieldincrease", 0, 1},
		{"recharge"},
		{"slowdown", 0, 0, 0, 0, 0.87f},
		{"speedup", 0, 0, 500, 0, 1.13f},
	};
	const GUI_GameHUD& hud = *GUI_GameHUD::instance();
	const ScoreBreakDown& scores = GameManager::SummedScores();
	for (const Effect& effect : effects) {
		SCOPED_TRACE(effect.name);
		const int shield = hud.CurShield(), maxShield = GUI_GameHUD::CalcMaxShield();
		const ScoreBreakDown before = scores;
		Player::setSpeedByDuration(10, 0);
		LevelCreator_BonusItems::createBonus_Item(stepper, effect.name, 0.5f, 0.5f);
		LevelObjectBase& object = *Roots().back();
		MoveTo(object, 4);
		range.SecondsUntil([&] { return !object.IsAlive(); });

		EXPECT_EQ(hud.CurShield() - shield, effect.shield);
		EXPECT_EQ(GUI_GameHUD::CalcMaxShield() - maxShield, effect.maxShield);
		EXPECT_EQ(scores.sumBonusScore - before.sumBonusScore, effect.score);
		EXPECT_EQ(scores.sumCreditsCollected - before.sumCreditsCollected, effect.credits);
		EXPECT_FLOAT_EQ(Player::TargetSpeed(), 10 * effect.speedFactor);
		EXPECT_EQ(GameManager::GetCollectedItemsInLevel().Find(effect.name) != nullptr, effect.shield >= 0);
	}
}

} // namespace
