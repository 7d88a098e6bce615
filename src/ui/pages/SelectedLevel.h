// The level that the menus have selected. The selection lives in the player's record, so it survives a restart.
#pragma once

#include "game/flow/GameManager.h"
#include "persistence/Player_Pellucor.h"

namespace SelectedLevel {
inline const std::string& Name() { return GameManager::Progress().LastPlayedLevelRefName(); }
inline LevelData Record() { return GameManager::Progress().PersistentLevelData(Name()); }
inline void Store(const LevelData& record) { GameManager::Progress().PersistentLevelData(Name(), record); }

inline void SelectStage(int stage) {
	LevelData record = Record();
	record.SetCurSelectedStageNum(stage);
	Store(record);
}
} // namespace SelectedLevel
