#include "extras/level/EnemyStructureSetups.h"

#include "engine/canvas/RectTransform.h"
#include "extras/level/EnemyDescriptions.h"
#include "game/level/Workbench.h"

namespace {

using EnemyStructureSetupsTest = Workbench;

TEST_F(EnemyStructureSetupsTest, TheTurretGroupIsACannonOnATower) {
	const LevelObject& tower = EnemyStructureSetups::CreateStructure("turret_group", *logic);
	Step();
	ASSERT_EQ(tower.childObjs.size(), 1u);
	const std::array records{tower.refOriginalEnemySetupInfo, tower.childObjs[0]->refOriginalEnemySetupInfo};
	EXPECT_EQ(EnemyStructureSetups::getEnemyStructure("turret_group"), records);
	EXPECT_NEAR(OnCrossSection(*tower.childObjs[0]).y, tower.GetMeshOOBB().Top(), 1e-3f);
	EXPECT_THROW(EnemyStructureSetups::getEnemyStructure("stand"), std::out_of_range);
}

TEST_F(EnemyStructureSetupsTest, ADescriptionFillsBothLabels) {
	const EnemyPrintData labels{RectTransform::New("first")->Add<Text>(), RectTransform::New("second")->Add<Text>()};
	EnemyDescriptions::onDesc_wall(labels);
	EXPECT_EQ(labels.l1.GetText(), "Obstacle");
	EXPECT_EQ(labels.l1b.GetText(), "wall");
}

} // namespace
