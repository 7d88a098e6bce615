// The four ways to start a game and the four ways to end one.

#include "audio/AudioManager.h"
#include "engine/base/PerApp.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/modes/Logic.h"
#include "game/modes/Logic_Countdown.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "game/weapons/PlayerWeapon.h"
#include "input/SensorManager.h"
#include "persistence/Player_Pellucor.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/hud/GUI_ZenHUD.h"
#include "ui/hud/HUDController.h"
#include "ui/pages/GUI_LevelCountdown.h"
#include "ui/pages/GUI_Score.h"
#include "ui/pages/GUI_WeaponSelection.h"
#include "ui/screens/PanelManager.h"

namespace {
constexpr std::string_view CALIBRATE_LOGIC = "calibrate", SCORE_LOGIC = "score";
constexpr float CRUISE_SPEED = 20; // between games

struct Session {
	GameManager::LastGameStartSettings lastStart;
	bool scheduleGameDieAfterAllEvaluation = false;
	int gamesStarted = 0, gamesFinishedAlive = 0;
};

Session& State() { return PerApp<Session>(); }
const std::string& LastPlayedLevel() { return GameManager::Progress().LastPlayedLevelRefName(); }
LevelData LastPlayedRecord() { return GameManager::Progress().PersistentLevelData(LastPlayedLevel()); }

void RememberSelection(std::string_view levelName, int stage) {
	Player_Pellucor& progress = GameManager::Progress();
	progress.SetLastPlayedLevelRefName(levelName);
	LevelData record = progress.PersistentLevelData(levelName);
	if (record.CurSelectedStageNum() == stage) return;
	record.SetCurSelectedStageNum(stage);
	progress.PersistentLevelData(levelName, record);
}

void ResetHUDs() {
	if (Alive(GUI_GameHUD::instance())) GUI_GameHUD::instance()->ResetJustBeforeGameStarts_ThePanelIsNOTVisibleYet();
	if (Alive(GUI_ZenHUD::instance())) GUI_ZenHUD::instance()->ResetJustBeforeGameStarts_ThePanelIsNOTVisibleYet();
	HUDController::Reset4NewGame();
}

// The tutorial lends the player a laser from its third stage on, and shows its hint again.
void SetUpTutorial(int stage) {
	Player_Pellucor& progress = GameManager::Progress();
	progress.SetTutorialPlayed(true);
	GameManager::SummedScores().isTutorialLevel = true;
	const bool isArmed = stage > 1;
	if (isArmed) progress.SetWeaponTutorialSeen(PlayerWeapon::Name_Laser, false);
	Player::SetupWeapons(PlayerWeapon::Name_NULL, isArmed ? PlayerWeapon::Name_Laser : PlayerWeapon::Name_NULL);
}

void ArmSelectedWeapons() {
	const auto [left, right] = GUI_WeaponSelection::GetWeapons();
	Player::SetupWeapons(left, right);
}

void ShowScore() {
	PanelManager::ShowView_Stacked(PanelManager::common_Score);
	GameManager::TryDoLogicChange(SCORE_LOGIC, false);
}
} // namespace

bool GameManager::IsArtMode() { return HUDController::HackZenModeEnabled(); }
int GameManager::CurRunningStage() { return LastPlayedRecord().CurSelectedStageNum(); }
GameManager::LastGameStartSettings GameManager::lastGameStartingSettings() { return State().lastStart; }
int GameManager::gamesStartedOnThisSession() { return State().gamesStarted; }
int GameManager::appRater_gamesFinishedSuccessOnThisSession() { return State().gamesFinishedAlive; }

// --- Starting

bool GameManager::CanStartNewGame() { return SensorManager::IsSensorsActive() && PanelManager::CanSwitchPanel(); }

void GameManager::InitNewGame() {
	if (!CanStartNewGame()) return;
	const int customValue = LevelSetups::GetLevelStaticData(LastPlayedLevel()).logicPar1;
	setupNewGame2AllPanelsControls(LastPlayedLevel(), customValue, CurRunningStage());
}

bool GameManager::CanPlaySameAgain() { return !LastPlayedLevel().empty() && CanStartNewGame(); }

void GameManager::PlaySameAgain() {
	const auto [customValue, stage] = State().lastStart;
	if (CanPlaySameAgain()) setupNewGame2AllPanelsControls(LastPlayedLevel(), customValue, stage);
}

bool GameManager::CanPlayNextStage() { return LastPlayedRecord().MaxStageCleared() >= State().lastStart.usedStage; }

void GameManager::PlayNextStageIfPossible() {
	if (!CanPlayNextStage() || LastPlayedLevel().empty()) return;
	const auto [customValue, stage] = State().lastStart;
	setupNewGame2AllPanelsControls(LastPlayedLevel(), customValue, stage + 1);
}

void GameManager::StartZenmode() { setupNewGame2AllPanelsControls(LevelSetups::ZenModeLevelName, 0, 0); }

void GameManager::setupNewGame2AllPanelsControls(std::string_view refName, int customValue, int stage) {
	if (!Logic::CanChangeLogic(CALIBRATE_LOGIC)) return;
	LevelSetup& level = LevelSetups::GetLevelStaticData(refName);
	const std::string& levelName = level.myLevelRefName;
	Session& session = State();
	session.lastStart = {customValue, stage};
	session.scheduleGameDieAfterAllEvaluation = false;
	RememberSelection(levelName, stage);
	GUI_LevelCountdown::ResetForNewGame();

	AudioManager::PlaySound(AudioTypes::melodyStart);
	AudioManager::Pel_ChangeMusic_Level(level.musicType);
	ResetHUDs();
	ForceResetAllStatsAfterGame();

	HUDController::SetHackZenModeEnabled(levelName == LevelSetups::ZenModeLevelName);
	if (IsArtMode())
		Player::SetupWeapons(PlayerWeapon::Name_NULL, PlayerWeapon::Name_NULL);
	else if (levelName == LevelSetups::TutorialLevelName)
		SetUpTutorial(stage);
	else
		ArmSelectedWeapons();
	Player::InitNewGameControls();

	Progress().SetGamesStartedCount(Progress().GamesStartedCount() + 1);
	++session.gamesStarted;
	DoPersistentSaveNOW();
	AllowForcedAD();

	PanelManager::ShowEmpty_User();
	startCalibrationAndGameLogic(level, customValue, stage);
}

// A level begins with the countdown, which calibrates the device. Art mode isn't steered and skips it.
void GameManager::startCalibrationAndGameLogic(LevelSetup& level, int customValue, int stage) {
	TunnelManager::SetNewSpeedByPreset2(CRUISE_SPEED, TunnelManager::StartNewGame);
	Logic::SetNextStartingLevelSettings(level.myLevelRefName, &level, stage, float(customValue));
	Logic_Countdown::LevelToStart(level.myLevelRefName);
	PanelManager::ShowView_Stacked(PanelManager::common_Empty);
	if (IsArtMode())
		Logic_Countdown::HackCalibrationFinished(true);
	else
		Logic::SwitchLogic(CALIBRATE_LOGIC);
}

void GameManager::FirstGameLogicBitHasBeenCreated_TheGameStartsNow() {
	PanelManager::ShowView_Stacked(IsArtMode() ? PanelManager::common_ZenHUD : PanelManager::common_GameHUD);
}

// --- Ending

void GameManager::forceEndGame() {
	Player::ForceKillAllWeaponEffects();
	Player::Disable();
	HUDController::Reset4GameOver();
	Logic::KillCurrentGameObjectsInstantly();
	LevelObjectBase::ForceTerminateAllObjects();
}

void GameManager::DelayedDie() { State().scheduleGameDieAfterAllEvaluation = true; }

void GameManager::DieIfScheduled() {
	if (State().scheduleGameDieAfterAllEvaluation) dieForced();
}

void GameManager::dieForced() {
	State().scheduleGameDieAfterAllEvaluation = false;
	if (!Player::IsPlayerAliveAndActive()) return;
	AudioManager::PlaySound(AudioTypes::melodyDeath);
	forceEndGame();
	GUI_Score::SetCurrentLevelResult(GUI_Score::LevelResult::Died);
	ShowScore();
}

BitSetup* GameManager::EndGameSuccess_ImmediateLogicChange() {
	forceEndGame();
	++State().gamesFinishedAlive;
	GUI_Score::SetCurrentLevelResult(GUI_Score::LevelResult::FinishedAlive);
	return Logic::switchLogicAndGetBit(SCORE_LOGIC); // which shows the score page itself
}

// Ends through the death path, whose result is ignored: the score page keeps the first result of a game.
void GameManager::ExitGameDuringPlay() {
	GUI_Score::SetCurrentLevelResult(GUI_Score::LevelResult::Exit);
	DelayedDie();
	TunnelManager::SetNewSpeedByPreset2(CRUISE_SPEED, TunnelManager::ExitCancelGame);
}

void GameManager::ExitGameFromCalibration() {
	GUI_Score::SetCurrentLevelResult(GUI_Score::LevelResult::Exit);
	forceEndGame();
	TunnelManager::SetNewSpeedByPreset2(CRUISE_SPEED, TunnelManager::ExitCancelGame);
	ShowScore();
}
