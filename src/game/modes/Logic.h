// Who drives the tunnel: exactly one game mode at a time, found by name. The menus, the countdown and the score page
// are modes like the levels. A mode that was switched away still hears of the bits that it made, until the last of them
// has gone by.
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
	LevelSetup* nextSetupInfo = nullptr; // none for what isn't a level
	int nextStageIndex = 0;
	float nextCustomValue = 0;
	bool imGame = false;
};

using ActivateFunction = std::shared_ptr<Logic_Base> (*)(const ActivationSettings&);

struct LogicSettings {
	std::string idname, className;
	LogicType logicType = LogicType::Menu;
	ActivateFunction callActivate = nullptr;
	ActivationSettings nextActivationSettings; // used up by one activation
	std::shared_ptr<Logic_Base> logic;         // made by the last activation

	void Activate();
};

// Makes a mode known by the name of its class, which the level table uses; the case of letters doesn't matter.
struct ClassEntry {
	ClassEntry(std::string_view className, ActivateFunction activate);
};

// The first bit of the tunnel. Called once, when it starts.
void InitLogicSystem();
LogicSettings* CurrentLogic(); // none before that
// The next piece of the tunnel, as the current mode wants it.
BitSetup* GetNextBit_Shared();

bool CanChangeLogic(std::string_view logicName); // known, and not the current one
void SetNextStartingLevelSettings(std::string_view logicName, LevelSetup* level, int stage, float customValue);
void SwitchLogic(std::string_view logicName); // an unknown name leads to the main menu
BitSetup* switchLogicAndGetBit(std::string_view logicName);

void UpdateTickCurrentLogic(float gameTick); // once a frame
void KillCurrentGameObjectsInstantly();

bool isGameLogicRunningOrNext(); // a level, or the countdown to it
bool isGameLogicRunningNow();
}
