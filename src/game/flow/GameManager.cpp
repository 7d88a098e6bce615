#include "game/flow/GameManager.h"

#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/WorldCreator.h"
#include "input/SensorUpdater.h"
#include "maths/random/ZELRandoms.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "ui/screens/PanelManager.h"
#include "visuals/catalog/MeshCatalogue.h"
#include "visuals/world/RenderManager.h"

DESCRIBE(GameManager, (), ())

bool GameManager::IsGameRunningOrStarting() { return Logic::isGameLogicRunningOrNext(); }

void GameManager::DoPersistentSaveNOW() {
	ConfigPersistent::DoSaveNOWIfNeeded();
	PlayerManager::TrySaveNow();
}

bool GameManager::TryDoLogicChange(std::string_view logicName, bool goThruEmptyPanel) {
	if (!Logic::CanChangeLogic(logicName)) return false;
	if (goThruEmptyPanel) PanelManager::ShowView_Stacked(PanelManager::common_Empty);
	Logic::SwitchLogic(logicName);
	return true;
}

void GameManager::OnStart() {
	Player_Pellucor::SetLevelTest(&LevelSetups::IsLevel);
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	RenderManager::SetWorldColor(WorldCreator::WorldColor());
	MeshSetups_Enemy::Warmup();
	MeshSetups_Items::Warmup();
	MeshSetups_Walls::Warmup();
	TunnelManager::instance()->Init();

	PlayerBase* player = PlayerManager::Default();
	if (!player) return;
	player->SetUntilWristRest(std::max(player->UntilWristRest(), 5));
	const Player_Pellucor& game = player->Games().Pellucor();
	const bool isNew = player->Analytics().AppStartedCount() == 0 && !game.TutorialConfigSeen() &&
					   game.GamesStartedCount() == 0 && player->Credits() == 0;
	if (isNew) ResetWristRestCounter();
}

void GameManager::ResetWristRestCounter() {
	PlayerManager::Default()->SetUntilWristRest(ZELRandoms::RandomRange(40, 80));
}

// The order in which the whole game moves on. Who is told of a place here must have been moved before.
void GameManager::OnLastUpdate() {
	SensorUpdater::CollectNow();
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	const float gameTick = Tick::fDeltaGameTick(), guiTick = Tick::fDeltaUnpausedTick();
	PanelManager::DoUpdateTick4AllPanels(gameTick, guiTick);
	Logic::UpdateTickCurrentLogic(gameTick);
	Player::DoUpdateTick(gameTick);
	RenderManager::UpdateAllMaterials(gameTick);
	Player::StoreLastPosition(gameTick);
	DieIfScheduled();
}
