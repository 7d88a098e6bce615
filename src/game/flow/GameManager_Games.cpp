// How games begin and end.

#include "audio/AudioManager.h"
#include "engine/base/PerApp.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic.h"
#include "game/modes/Logic_Countdown.h"
#include "game/player/Player.h"
#include "game/tunnel/TunnelManager.h"
#include "input/SensorManager.h"
#include "persistence/PlayerManager.h"
#include "ui/hud/GUI_ZenHUD.h"
#include "ui/screens/PanelManager.h"

namespace {
struct Games {
	int customValue = 0, usedStage = 0; // of the last game
	bool isArtMode = false;
	bool diesAfterThisFrame = false;
};
}

static Games& State() { return PerApp<Games>(); }
static Player_Pellucor& Record() { return PlayerManager::Default()->Games().Pellucor(); }

bool GameManager::IsArtMode() { return State().isArtMode; }

// --- Starting

bool GameManager::CanStartNewGame() { return SensorManager::IsSensorsActive() && PanelManager::CanSwitchPanel(); }

void GameManager::InitNewGame() {
	if (!CanStartNewGame()) return;
	const std::string& level = Record().LastPlayedLevelRefName();
	SetupNewGame(level, LevelSetups::GetLevelStaticData(level).logicPar1, CurRunningStage());
}

bool GameManager::CanPlaySameAgain() { return !Record().LastPlayedLevelRefName().empty() && CanStartNewGame(); }

void GameManager::PlaySameAgain() {
	if (CanPlaySameAgain()) SetupNewGame(Record().LastPlayedLevelRefName(), State().customValue, State().usedStage);
}

bool GameManager::CanPlayNextStage() {
	return Record().PersistentLevelData(Record().LastPlayedLevelRefName()).MaxStageCleared() >= State().usedStage;
}

void GameManager::PlayNextStageIfPossible() {
	const std::string& level = Record().LastPlayedLevelRefName();
	if (CanPlayNextStage() && !level.empty()) SetupNewGame(level, State().customValue, State().usedStage + 1);
}

void GameManager::StartZenmode() { SetupNewGame(LevelSetups::ZenModeLevelName, 0, 0); }

int GameManager::CurRunningStage() {
	return Record().PersistentLevelData(Record().LastPlayedLevelRefName()).CurSelectedStageNum();
}

void GameManager::SetupNewGame(std::string_view levelName, int customValue, int stage) {
	LevelSetup& level = LevelSetups::GetLevelStaticData(levelName);
	State() = {customValue, stage, levelName == LevelSetups::ZenModeLevelName, false};

	Player_Pellucor& record = Record();
	record.SetLastPlayedLevelRefName(levelName);
	LevelData levelRecord = record.PersistentLevelData(levelName);
	if (levelRecord.CurSelectedStageNum() != stage) {
		levelRecord.SetCurSelectedStageNum(stage);
		record.PersistentLevelData(levelName, levelRecord);
	}

	AudioManager::PlaySound(AudioTypes::melodyStart);
	AudioManager::Pel_ChangeMusic_Level(level.musicType);
	if (Alive(GUI_ZenHUD::instance())) GUI_ZenHUD::instance()->ResetJustBeforeGameStarts_ThePanelIsNOTVisibleYet();
	SummedScores().ResetAll();
	if (levelName == LevelSetups::TutorialLevelName) {
		record.SetTutorialPlayed(true);
		SummedScores().isTutorialLevel = true;
	}
	Player::InitNewGameControls();
	record.SetGamesStartedCount(record.GamesStartedCount() + 1);
	DoPersistentSaveNOW();

	PanelManager::ShowEmpty_User();
	StartCalibrationAndGameLogic(level, customValue, stage);
}

// A level begins with the countdown, in which the device is calibrated. Art mode needs neither.
void GameManager::StartCalibrationAndGameLogic(LevelSetup& level, int customValue, int stage) {
	TunnelManager::SetNewSpeedByPreset2(20, TunnelManager::StartNewGame);
	Logic::SetNextStartingLevelSettings(level.myLevelRefName, &level, stage, float(customValue));
	Logic_Countdown::LevelToStart(level.myLevelRefName);
	if (!IsArtMode()) {
		TryDoLogicChange("calibrate", true);
	} else if (Logic::CanChangeLogic("calibrate")) {
		PanelManager::ShowView_Stacked(PanelManager::common_Empty);
		Logic_Countdown::HackCalibrationFinished(true);
	}
}

void GameManager::FirstGameLogicBitHasBeenCreated_TheGameStartsNow() {
	PanelManager::ShowView_Stacked(IsArtMode() ? PanelManager::common_ZenHUD : PanelManager::common_GameHUD);
}

// --- Ending

void GameManager::forceEndGame() {
	Player::Disable();
	State().isArtMode = false;
	Logic::KillCurrentGameObjectsInstantly();
}

void GameManager::DelayedDie() { State().diesAfterThisFrame = true; }

void GameManager::DieIfScheduled() {
	if (!std::exchange(State().diesAfterThisFrame, false) || !Player::IsPlayerAliveAndActive()) return;
	AudioManager::PlaySound(AudioTypes::melodyDeath);
	forceEndGame();
	PanelManager::ShowView_Stacked(PanelManager::common_Score);
	TryDoLogicChange("score", false);
}

BitSetup* GameManager::EndGameSuccess_ImmediateLogicChange() {
	forceEndGame();
	return Logic::switchLogicAndGetBit("score");
}

void GameManager::ExitGameDuringPlay() {
	DelayedDie();
	TunnelManager::SetNewSpeedByPreset2(20, TunnelManager::ExitCancelGame);
}

void GameManager::ExitGameFromCalibration() {
	forceEndGame();
	TunnelManager::SetNewSpeedByPreset2(20, TunnelManager::ExitCancelGame);
	PanelManager::ShowView_Stacked(PanelManager::common_Score);
	TryDoLogicChange("score", false);
}
