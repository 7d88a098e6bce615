// What a player notices of a later stage.
#include "game/flow/LevelSetups.h"
#include "game/level/objects/LevelObjectBase.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"
#include "visuals/world/RenderManager.h"

#include <gtest/gtest.h>

#include <algorithm>

TEST(LaterStagesTest, VurivarusTunnelHasAnotherColor) {
	const auto lightInStage = [](int stage) {
		GameWorld world;
		StageRun run(world.Engine(), {.level = LevelSetups::ThrillerLevelName, .stage = stage});
		run.FlyFor(6);
		const Ref<Texture> ambient = RenderManager::GetAmbientTexture().texture;
		Color sum;
		for (int i = 0; i < 16; i++) sum = sum + ambient->Pixel(i % 4, i / 4);
		return sum;
	};
	const Color brown = lightInStage(0), aqua = lightInStage(4);
	EXPECT_GT(brown.r, brown.b);
	EXPECT_GT(aqua.b, aqua.r);
}

TEST(LaterStagesTest, SaldersEnemiesAreTougherAndCloserTogether) {
	struct Impression {
		float gap; // between two groups of enemies, in seconds
		int health;
	};
	const auto fly = [](int stage) {
		GameWorld world;
		StageRun run(
			world.Engine(),
			{.level = LevelSetups::SalderrunLevelName, .stage = stage, .pilot = {.shoots = Autopilot::Shoots::Never}});
		const auto nextGroup = [&] {
			const int known = run.Report().CountCreated("pyramid");
			EXPECT_TRUE(run.FlyUntil([&] { return run.Report().CountCreated("pyramid") > known; }));
			return run.Report().seconds;
		};
		const float first = nextGroup(), second = nextGroup();
		const auto& objects = LevelObjectBase::activeMoverItems();
		const auto enemy = std::ranges::find(objects, "pyramid", &LevelObjectBase::GetOrigObjectRefName);
		return Impression{second - first, enemy == objects.end() ? 0 : (*enemy)->CurHealth()};
	};
	const Impression early = fly(0), late = fly(15);
	EXPECT_LT(late.gap, early.gap / 3);
	EXPECT_GT(late.health, early.health);
}
