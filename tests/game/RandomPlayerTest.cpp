#include "support/GameRandomPlayer.h"
#include "support/GameWorld.h"

#include "engine/objects/Lifecycle.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "game/flow/GameManager.h"
#include "persistence/PlayerManager.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

#include <cmath>

static void ExpectFinite(const SceneObject& object) {
	const Mat4& matrix = object.ToWorld();
	for (int i = 0; i < 16; i++) ASSERT_TRUE(std::isfinite(matrix(i / 4, i % 4))) << object.name;
	for (const Ref<SceneObject>& child : object.Children()) ExpectFinite(*child);
}

static std::vector<int> Living() {
	return {SceneObject::Living(), Component::Living(), Mesh::Living(), Material::Living(), Texture::Living()};
}

// Starts at the menu and in each level, with money to spend. Each --gtest_repeat plays with new seeds.
TEST(RandomPlayerTest, NothingBreaksAndThereIsAlwaysAWayOut) {
	static unsigned seed = 0;
	for (const std::string level : {"", "level_tutorial", "level_thriller", "level_salderrun", "level_zenmode"}) {
		SCOPED_TRACE("seed " + std::to_string(++seed) + " " + level);
		GameWorld world;
		PlayerManager::Default()->SetCredits(2000);
		GameManager::Progress().SetGamesStartedCount(20);
		if (!level.empty()) world.Start(level, seed % 4);
		RandomPlayer player(world.Engine(), seed);
		for (int i = 0; i < 1500 && !HasFailure(); i++) {
			player.Act();
			if (i % 100 == 0)
				for (const Ref<SceneObject>& root : Lifecycle::Get().roots) ExpectFinite(*root);
		}
		player.ReleaseAll();
		world.ReturnToMenu();
		EXPECT_FALSE(PanelManager::IsBlackOutOrGoing());
		EXPECT_FALSE(GameManager::IsGameRunningOrStarting());
		ASSERT_FALSE(HasFailure());
	}
}

TEST(RandomPlayerTest, ATourOfThePagesLeavesNothingBehind) {
	GameWorld world;
	const auto tour = [&] {
		world.StartArtMode().FlyFor(5).ReturnToMenu();
		world.OpenLevel("level_salderrun").Tap("Continue").Tap("LeftHand/Next").Tap("Swap").ReturnToMenu();
		world.Tap("MainMenu/Config").Tap("MoreTab").Tap("More/Credits").ReturnToMenu().FlyFor(20);
		return Living();
	};
	tour(); // the pools reach their size: a new credits roll is built before the old one is gone
	const std::vector<int> settled = tour();
	EXPECT_EQ(tour(), settled);
}
