#pragma once

#include "game/flow/LevelSetups.h"
#include "support/TestApp.h"

// The modes that none of the game's levels names.
inline constexpr std::string_view EXTRA_MODES[] = {"Logic_Level_1",    "Logic_Level_2", "Logic_ShootingRange",
												   "Logic_SpeedWalls", "Logic_Teeth",   "Logic_Flyers",
												   "Logic_InfiniteRun"};

// Adds a level for each of them, named after its mode: 10 bits at 20 m/s in every stage, with fixed seeds. Call it
// before the game starts: `GameWorld world(WithExtraLevels(app));`.
inline TestApp& WithExtraLevels(TestApp& app) {
	for (const std::string_view mode : EXTRA_MODES) {
		LevelSetups::AddLevel({.myLevelRefName = std::string(mode),
							   .className = std::string(mode),
							   .titleName = std::string(mode),
							   .sortingValue = 1000,
							   .baseTimeInSeconds = 12.5f,
							   .baseSpeed = 20,
							   .timeScalePerDifficulty = 0,
							   .speedScalePerStage = 0});
	}
	return app;
}
