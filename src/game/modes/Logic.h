// The registry of game modes. Exactly one mode drives the tunnel at a time; the menus, the countdown and the score page
// are modes just like the levels.
#pragma once

#include <memory>
#include <string>
#include <string_view>

class BitSetup;
class LevelSetup;
class Logic_Base;

namespace Logic {
enum class LogicType { None, Menu, Calibration, Game };

struct ActivationSettings {
	LevelSetup* nextSetupInfo = nullptr; // null unless the mode is a level
	int nextStageIndex = 0;
	float nextCustomValue = 0;
	bool imGame = false;
};

using ActivateFunction = std::shared_ptr<Logic_Base> (*)(const ActivationSettings&);

struct LogicSettings {
	std::string idname, className;
	LogicType logicType = LogicType::Menu;
	ActivateFunction callActivate = nullptr;
	ActivationSettings nextActivationSettings; // consumed by the next activation
	std::shared_ptr<Logic_Base> logic;         // the instance from the last activation

	void Activate();
};

// Registers a mode under its class name, by which the level table refers to it. Case-insensitive.
struct ClassEntry {
	ClassEntry(std::string_view className, ActivateFunction activate);
};

// Activates the "empty" mode and creates the first bit. Called once.
void InitLogicSystem();
LogicSettings* CurrentLogic(); // null before InitLogicSystem()
// Asks the current mode for the next bit.
BitSetup* GetNextBit_Shared();

bool CanChangeLogic(std::string_view logicName); // true if registered and not already current
void SetNextStartingLevelSettings(std::string_view logicName, LevelSetup* level, int stage, float customValue);
void SwitchLogic(std::string_view logicName); // an unknown name selects the main menu
BitSetup* switchLogicAndGetBit(std::string_view logicName);

void UpdateTickCurrentLogic(float gameTick); // once per frame
void KillCurrentGameObjectsInstantly();

bool isGameLogicRunningOrNext(); // a level or its countdown
bool isGameLogicRunningNow();
} // namespace Logic
