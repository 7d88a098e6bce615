// The table of playable levels.
#pragma once

#include "game/flow/LevelSetup.h"

#include <algorithm>
#include <span>
#include <string_view>

class Text;

namespace LevelSetups {
constexpr std::string_view TutorialLevelName = "level_tutorial";
constexpr std::string_view ThrillerLevelName = "level_thriller";
constexpr std::string_view SalderrunLevelName = "level_salderrun";
constexpr std::string_view ZenModeLevelName = "level_zenmode";
constexpr std::string_view DefaultFirstLevel_Name = ThrillerLevelName;

struct DifficultyNames {
	std::string_view visName;
	int startFromLevel;
};
constexpr DifficultyNames tutorialStageNames[] = {
	{"Walls", 0}, {"Items", 1}, {"Weapons", 2}, {"Together", 3}, {"Final", 4}};

// Levels are indexed in the order of their sortingValue.
std::span<const std::string> RefNames();
int LevelCount();
const LevelSetup& GetLevel(int index);
bool IsLevel(std::string_view refName);
LevelSetup& GetLevelStaticData(std::string_view refName); // the first level for an unknown name
int LevelIndex4Name(std::string_view refName);            // 0 for an unknown name

// Extends the table. Only before the game starts: the modes and pages read it once, and references to rows go stale.
void AddLevel(LevelSetup level);

// The next visible level in strides of `steps`, wrapping around.
const std::string& GetNextName(std::string_view fromName, int steps);

// The highest stage that the player may select: one beyond the last one cleared.
int MaxStageLimit(std::string_view refName);

// Writes the name of a stage into the label, or into the HUD's info label when there is none, and shows the HUD info.
void ShowInfoPrint(std::string_view refName, int stageNum, Text* printLabel);

// --- From stage to difficulty
constexpr int stageIn5PhasedStages(int stageNum) { return stageNum % 5; }
constexpr bool IsLast5PhaseStage(int stageNum) { return stageIn5PhasedStages(stageNum) == 4; }
constexpr bool IsEvery2ndStage(int stageNum) { return stageNum % 2 == 1; }
constexpr int CalcLevelDifficultyCurve(int stageIndex) { return std::max(1, stageIndex); }
constexpr int CalcEnemyDifficultyCurve(int stageIndex) { return CalcLevelDifficultyCurve(stageIndex); }
constexpr int CalcWallDifficultyCurve(int stageIndex) { return CalcLevelDifficultyCurve(stageIndex); }
constexpr float calcLevelDiffRamp(int stageIndex) { return float(stageIndex); }
float calcFinalDif(int stageIndex); // a sawtooth that peaks at every fifth stage
} // namespace LevelSetups
