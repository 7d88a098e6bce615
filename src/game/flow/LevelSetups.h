// The levels of the game.
#pragma once

#include "game/flow/LevelSetup.h"

#include <string_view>

namespace LevelSetups {
constexpr std::string_view TutorialLevelName = "level_tutorial";
constexpr std::string_view ThrillerLevelName = "level_thriller";
constexpr std::string_view SalderrunLevelName = "level_salderrun";
constexpr std::string_view ZenModeLevelName = "level_zenmode";
constexpr std::string_view DefaultFirstLevel_Name = ThrillerLevelName;

int LevelCount();
const LevelSetup& GetLevel(int index);
bool IsLevel(std::string_view refName);
// The first level for an unknown name.
LevelSetup& GetLevelStaticData(std::string_view refName);
int LevelIndex4Name(std::string_view refName); // 0 for an unknown name

// The visible level that lies so many steps on, round and round.
const std::string& GetNextName(std::string_view fromName, int steps);

// The highest stage that the player may choose: one beyond what he has cleared.
int MaxStageLimit(std::string_view refName);
}
