#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/base/Math.h"
#include "game/flow/ScoreBreakDown.h"

#include <string_view>

class BitSetup;
class LevelSetup;

// The running game: starts and ends it, keeps its score, and fixes the order in which everything in it moves on each
// frame. It works behind the menus too, which stand over a tunnel that flies.
class GameManager : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(GameManager, KeshBehavior)

public:
	static bool IsGameRunningOrStarting(); // a level or the countdown to it
	static void DoPersistentSaveNOW();     // settings and players, if they changed

	// False when the mode is the current one or unknown.
	static bool TryDoLogicChange(std::string_view logicName, bool goThruEmptyPanel);

	// --- Starting
	static bool CanStartNewGame(); // needs the motion sensors, and no change of panels under way
	static void InitNewGame();     // the level, stage and weapons that the player has chosen
	static bool CanPlaySameAgain();
	static void PlaySameAgain();
	static bool CanPlayNextStage(); // once the last one is cleared
	static void PlayNextStageIfPossible();
	static void StartZenmode();
	static int CurRunningStage();
	static bool IsArtMode(); // the next or running game is the flight without combat
	static void FirstGameLogicBitHasBeenCreated_TheGameStartsNow();

	// --- Ending
	static void DelayedDie(); // at the end of this frame, when all has had its turn
	// The level is won: ends the game and gives the first bit of the score mode, in place of the level's own.
	static BitSetup* EndGameSuccess_ImmediateLogicChange();
	static void ExitGameDuringPlay();
	static void ExitGameFromCalibration();
	static void forceEndGame(); // what all ends share

	// --- Score
	static ScoreBreakDown& SummedScores();
	static void SumLevelScore_PerEachBitCreated(int points); // less than 1 is ignored
	static void SumLevelScore_PerMeterReached(double score);
	static void TunnelMetersResetForNewGame(double final, bool infMode);
	static void UpdateTunnelAdvancedMeters(double meters);

	// Games until the player is told to rest his wrist: 40 to 80.
	static void ResetWristRestCounter();

protected:
	void OnStart() override;
	void OnLastUpdate() override;

private:
	static void SetupNewGame(std::string_view levelName, int customValue, int stage);
	static void StartCalibrationAndGameLogic(LevelSetup& level, int customValue, int stage);
	static void DieIfScheduled();
};
