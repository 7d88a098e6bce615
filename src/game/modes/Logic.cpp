#include "game/modes/Logic.h"

#include "core/containers/Strings.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/tunnel/BitSetup.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/WorldCreator.h"

#include <map>
#include <vector>

namespace Logic {
namespace {

std::vector<std::pair<std::string, ActivateFunction>>& KnownClasses() {
	static std::vector<std::pair<std::string, ActivateFunction>> classes; // filled before main
	return classes;
}

ActivateFunction FindClass(std::string_view className) {
	for (const auto& [name, activate] : KnownClasses())
		if (IsSameIgnoringCase(name, className)) return activate;
	return nullptr;
}

struct Registry {
	std::map<std::string, LogicSettings, std::less<>> logics;
	LogicSettings* current = nullptr;

	Registry() {
		Add("empty", "Logic_Empty", LogicType::None);
		Add("starstretch", "Logic_StarStretch", LogicType::None);
		Add("mainmenu", "Logic_Mainmenu", LogicType::Menu);
		Add("score", "Logic_Score", LogicType::Menu);
		Add("calibrate", "Logic_Countdown", LogicType::Calibration);
		Add("config", "Logic_Config", LogicType::Menu);
		for (int i = 0; i < LevelSetups::LevelCount(); i++) {
			const LevelSetup& level = LevelSetups::GetLevel(i);
			if (!Add(level.myLevelRefName, level.className, LogicType::Game))
				Log::Error("Level has INVALID Logic name: " + level.myLevelRefName + " -> " + level.className);
		}
	}

	// False if no class of that name is registered.
	bool Add(const std::string& refName, const std::string& className, LogicType type) {
		const ActivateFunction activate = FindClass(className);
		if (!activate) return false;
		logics[refName] = {.idname = refName, .className = className, .logicType = type, .callActivate = activate};
		return true;
	}

	LogicSettings* Find(std::string_view refName) {
		const auto found = logics.find(refName);
		return found == logics.end() ? nullptr : &found->second;
	}
};

Registry& Get() { return PerApp<Registry>(); }

} // namespace

ClassEntry::ClassEntry(std::string_view className, ActivateFunction activate) {
	KnownClasses().emplace_back(className, activate);
}

void LogicSettings::Activate() {
	ActivationSettings settings = std::exchange(nextActivationSettings, {});
	settings.imGame = logicType == LogicType::Game;
	logic = callActivate(settings);
}

void InitLogicSystem() {
	Get().current = Get().Find("empty");
	Get().current->Activate();
	WorldCreator::GenerateNextBit(*GetNextBit_Shared());
}

LogicSettings* CurrentLogic() { return Get().current; }

BitSetup* GetNextBit_Shared() {
	const auto logic = Get().current->logic; // keeps the mode alive if it switches to another
	return logic->OnRequestBit();
}

bool CanChangeLogic(std::string_view logicName) {
	const LogicSettings* next = Get().Find(logicName);
	return next && next != Get().current;
}

void SetNextStartingLevelSettings(std::string_view logicName, LevelSetup* level, int stage, float customValue) {
	if (LogicSettings* next = Get().Find(logicName)) next->nextActivationSettings = {level, stage, customValue, false};
}

void SwitchLogic(std::string_view logicName) {
	LogicSettings* next = Get().Find(logicName);
	if (!next) next = Get().Find("mainmenu");
	if (!next || next == Get().current) return;
	LogicSettings* const before = std::exchange(Get().current, next);
	const std::shared_ptr<Logic_Base> former = before ? before->logic : nullptr;
	try {
		next->Activate();
	} catch (...) { // keep the previous mode running
		Get().current = before;
		throw;
	}
	if (former) former->OnReplaced();
	// After a death in front of a boss the speed is 0, so the next mode would never get the bit that sets its speed.
	if (Player::TargetSpeed() == 0) TunnelManager::SetMinimumSpeedFailsafe(20);
}

BitSetup* switchLogicAndGetBit(std::string_view logicName) {
	SwitchLogic(logicName);
	return GetNextBit_Shared();
}

void UpdateTickCurrentLogic(float gameTick) {
	if (Get().current) Get().current->logic->UpdateCurrentLogicTick(gameTick);
}

void KillCurrentGameObjectsInstantly() {
	if (Get().current) Get().current->logic->ForceStopLogic();
}

bool isGameLogicRunningNow() { return Get().current && Get().current->logicType == LogicType::Game; }

bool isGameLogicRunningOrNext() {
	return isGameLogicRunningNow() || (Get().current && Get().current->logicType == LogicType::Calibration);
}

} // namespace Logic
