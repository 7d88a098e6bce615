#include "game/flow/GameManager.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/frame/App.h"
#include "engine/input/Input.h"
#include "engine/objects/Describe.h"
#include "engine/objects/Guard.h"
#include "game/flow/LevelSetups.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/modes/Logic.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "game/tunnel/WorldCreator.h"
#include "game/weapons/Projectiles.h"
#include "input/SensorUpdater.h"
#include "math/random/ZELRandoms.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/ADsManager.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/hud/HUDController.h"
#include "ui/pages/GUI_Score.h"
#include "ui/screens/PanelManager.h"
#include "visuals/effects/ParticleExplosionHandler.h"
#include "visuals/effects/ScreenEffectAnimator.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/flares/FlareManager.h"
#include "visuals/lasers/VolumeLaser.h"
#include "visuals/world/ReflectionGenerator.h"
#include "visuals/world/RenderManager.h"

DESCRIBE(GameManager, (effectDamage, effectHealth, effectCharge, effectChargeLeft, effectShoot, effectShootLeft),
		 (OnClickShowAdVideo))

namespace {
struct ManagerState {
	Ref<GameManager> instance;
	int outOfLevelCounter = 0;
};

ManagerState& State() { return PerApp<ManagerState>(); }

// Every start of the app allows a few free credits; a new player gets the full count.
void TopUpWristRest(PlayerBase& player) {
	player.SetUntilWristRest(std::max(player.UntilWristRest(), 5));
	const Player_Pellucor& progress = player.Games().Pellucor();
	const bool isNewPlayer = player.Analytics().AppStartedCount() == 0 && !progress.TutorialConfigSeen() &&
							 progress.GamesStartedCount() == 0 && player.Credits() == 0;
	if (isNewPlayer) GameManager::ResetWristRestCounter(GameManager::WristResetType::Init);
}

// When the program ends in flight, the run counts as if END RUN had been pressed. Everything else has been saved by
// then, so that a failure here can't cost more than the run.
void BookRunAtEnd(bool focus) {
	if (focus || !App::Running().IsEnding() || !Player::IsPlayerAliveAndActive()) return;
	Guarded("booking the run", [] { GUI_Score::SetCurrentLevelResult(GUI_Score::LevelResult::Exit); });
	GameManager::DoPersistentSaveNOW();
}

// From the viewport's 0..1 to an animator's -1..1, kept near the middle of the screen.
Vec2 EffectCenter(Vec2 viewportPos) {
	constexpr float MAX_OFFSET = 0.14f;
	const Vec2 offset = viewportPos - Vec2{0.5f, 0.5f};
	return Normalized(offset) * (std::min(Length(offset), MAX_OFFSET) * 2);
}

// Icons are cosmetic: a failure here must not cost the rest of the frame.
void UpdateHUDIcons(float gameTick, float guiTick) {
	Guarded("the HUD's icons", [&] { HUDController::UpdateAllHUDIcons(gameTick, guiTick); });
}
} // namespace

const Ref<GameManager>& GameManager::instance() { return State().instance; }

void GameManager::OnWake() { State().instance = this; }

void GameManager::OnStart() {
	Player_Pellucor::SetLevelTest(&LevelSetups::IsLevel);
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	RenderManager::SetWorldColor(WorldCreator::WorldColor());
	TunnelManager::instance()->Init();
	if (PlayerBase* player = PlayerManager::Default()) TopUpWristRest(*player);
	ExecutionOrderPre::FocusListeners().Add<&BookRunAtEnd>(); // after the players' own
}

// The frame order. Each step reads positions that the steps before it have updated.
void GameManager::OnLastUpdate() {
	LevelObjectBase::FinishAllNewlyCreatedObjects();
	SensorUpdater::CollectNow();
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	ReflectionGenerator::updateReflections();
	const float gameTick = Tick::fDeltaGameTick();
	const float guiTick = Tick::fDeltaUnpausedTick();

	// Simulation
	PanelManager::DoUpdateTick4AllPanels(gameTick, guiTick);
	ParticleExplosionHandler::DoUpdateTick(gameTick);
	Logic::UpdateTickCurrentLogic(gameTick);
	Player::DoUpdateTick(gameTick);
	Projectiles::UpdateTick(gameTick);
	LevelObjectBase::UpdateAndDestroy_GameManager(gameTick);
	Player::DoWeaponsTick(gameTick);

	// Presentation, now that everything has moved
	if (WorldCreator::world()) VolumeLaser::LateRecalculateAllBoneTransforms();
	LevelObjectBase::UpdateHUDAndCalcLineOfSights();
	UpdateHUDIcons(gameTick, guiTick);
	FlareGroups::DoUpdateTickAllGroups(gameTick, guiTick);
	FlareManager::TickAllFlares(gameTick, guiTick);
	RenderManager::UpdateAllMaterials(gameTick);

	// End of the frame
	if (State().outOfLevelCounter > 0) --State().outOfLevelCounter;
	Player::StoreLastPosition(gameTick);
	DieIfScheduled();
	if (Input::WasFocusLost()) DoPersistentSaveNOW();
}

Player_Pellucor& GameManager::Progress() {
	PlayerBase* player = PlayerManager::Default();
	if (!player) throw NullReference("No player has been loaded");
	return player->Games().Pellucor();
}

void GameManager::DoPersistentSaveNOW() {
	ConfigPersistent::DoSaveNOWIfNeeded();
	PlayerManager::TrySaveNow();
}

bool GameManager::IsGameRunningOrStarting() { return Logic::isGameLogicRunningOrNext(); }

bool GameManager::TryDoLogicChange(std::string_view logicName, bool goThruEmptyPanel) {
	if (!Logic::CanChangeLogic(logicName)) return false;
	if (goThruEmptyPanel) PanelManager::ShowView_Stacked(PanelManager::common_Empty);
	Logic::SwitchLogic(logicName);
	return true;
}

void GameManager::CreateScreenEffect(EffectType type, Vec2 viewPortCenterPos) {
	constexpr std::array ANIMATORS = {&GameManager::effectDamage, &GameManager::effectHealth,
									  &GameManager::effectCharge, &GameManager::effectChargeLeft,
									  &GameManager::effectShoot,  &GameManager::effectShootLeft};
	if (!Alive(instance()) || size_t(type) >= ANIMATORS.size()) return;
	const Ref<ScreenEffectAnimator>& animator = (*instance()).*ANIMATORS[size_t(type)];
	if (!Alive(animator)) return;
	if (type == EffectType::Damage || type == EffectType::Health)
		animator->centerLocation = EffectCenter(viewPortCenterPos);
	animator->Shoot();
}

void GameManager::TunnelMetersResetForNewGame(double final, bool infMode) {
	if (Alive(GUI_GameHUD::instance())) GUI_GameHUD::instance()->SetTunnelMeteringMode(0, final, infMode);
}

void GameManager::UpdateTunnelAdvancedMeters(double meters) {
	if (Alive(GUI_GameHUD::instance())) GUI_GameHUD::instance()->SetTunnelMeterGizmo(meters);
}

void GameManager::ErrorControls() { State().outOfLevelCounter += 2; }
int GameManager::outOfLevelCounter() { return State().outOfLevelCounter; }

void GameManager::ResetWristRestCounter(WristResetType) {
	PlayerManager::Default()->SetUntilWristRest(ZELRandoms::RandomRange(40, 80));
}

void GameManager::OnClickShowAdVideo() { ADsEng::ShowRewardAdVideo(); }
