#pragma once

#include "core/containers/OrderedMap.h"
#include "core/runtime/KeshBehavior.h"
#include "engine/base/Math.h"
#include "game/flow/ScoreBreakDown.h"
#include "game/weapons/DamageType.h"

#include <string>
#include <string_view>

class BitSetup;
class LevelObjectBase;
class LevelSetup;
class Player_Pellucor;
class ScreenEffectAnimator;

// The running game: starts and ends it, keeps its score and fixes the order in which everything advances each frame.
// The frame order also runs behind the menus, where the tunnel keeps flying.
class GameManager : public KeshBehavior, public IKeshUpdate_LastSingle {
	COMPONENT(GameManager, KeshBehavior)

public:
	static const Ref<GameManager>& instance();
	static Player_Pellucor& Progress();    // the default player's saved progress
	static void DoPersistentSaveNOW();     // configuration and players, if they changed
	static bool IsGameRunningOrStarting(); // a level, or the countdown to it
	static bool IsArtMode();               // that level is the flight without combat

	// False when the logic is unknown or already the current one.
	static bool TryDoLogicChange(std::string_view logicName, bool goThruEmptyPanel);

	// --- Starting a game
	struct LastGameStartSettings {
		int customValue = 0;
		int usedStage = 0;
	};
	static bool CanStartNewGame(); // the motion sensors run, and no panel switch is in progress
	static void InitNewGame();     // with the level, stage and weapons that the player has selected
	static bool CanPlaySameAgain();
	static void PlaySameAgain();
	static bool CanPlayNextStage(); // the stage last started has been cleared
	static void PlayNextStageIfPossible();
	static void StartZenmode();
	// What all starts share. Does nothing while the countdown of another game is running.
	static void setupNewGame2AllPanelsControls(std::string_view refName, int customValue, int stage);
	static void FirstGameLogicBitHasBeenCreated_TheGameStartsNow(); // shows the HUD

	static int CurRunningStage();
	static LastGameStartSettings lastGameStartingSettings();
	static int gamesStartedOnThisSession();
	static int appRater_gamesFinishedSuccessOnThisSession();

	// --- The advert between games
	static int CalcForcedADFrequency(); // games per advert
	// True: a video will be shown and `onAdSuccess` runs after it, watched or not. False: start the game yourself.
	static bool CheckForForcedAD_ShowIfAvailable(void (*onAdSuccess)());

	// --- Ending a game
	static void DelayedDie(); // at the end of this frame, after every object has been updated
	// The level is finished: ends the game and returns the score logic's first bit, to be used instead of the level's.
	static BitSetup* EndGameSuccess_ImmediateLogicChange();
	static void ExitGameDuringPlay();
	static void ExitGameFromCalibration();
	static void forceEndGame(); // the teardown that all ends share; records no result

	// --- Score and shield
	static constexpr float COLLISION_SCORE_MULTIPLIER = 0.5f;
	using ScoreBreakDown = ::ScoreBreakDown;
	static ScoreBreakDown& SummedScores();
	static void SumLevelScore_PerEachBitCreated(int points); // ignored below 1
	static void SumLevelScore_PerMeterReached(double score);
	static void GiveScore_ObjectShootKilledByPlayer(LevelObjectBase& obj);
	static void GiveScore_CollidedWithPlayer(LevelObjectBase& obj);
	static void GiveScore_AsExtraBonus(int score, int realCredits, LevelObjectBase* obj);
	static void GiveShield(int energy);                          // one point, whatever the energy
	static void PlayerDamage(DamageType damageType, int amount); // an empty shield schedules the death

	// --- Statistics of the running game, by catalog name. A kill by collision counts as KilledObject.
	enum class EncounterType { KilledObject, CollidedObject, EncounteredEnemy, CollectedItem };
	using EncounterCounts = OrderedMap<std::string, int>;
	static void Add2ScoreStats(EncounterType type, std::string_view originalObjectRefName);
	static const EncounterCounts& GetKilledEnemiesInLevel();
	static const EncounterCounts& GetCollidedEnemiesInLevel();
	static const EncounterCounts& GetEncounteredEnemiesInLevel();
	static const EncounterCounts& GetCollectedItemsInLevel();
	static const EncounterCounts& GetEnemyScoresInLevel(); // the points paid for kills, not their number
	static void ForceResetAllStatsAfterGame();             // the statistics and the score summary

	// --- Reward groups: which objects of a formation the player has shot. The game itself adds no object to any.
	static constexpr int INVALID_REWARD_ID = 0;
	struct RewardedObject {
		int creationID = 0;
		std::string origEnemyRefName;
		bool killedByPlayer = false;
	};
	using RewardGroup = OrderedMap<int, RewardedObject>; // by creation id
	static int& CurrentRewardGroupID();
	static const RewardGroup* FindRewardGroup(int rewardID);
	static void AddToRewardGroup(int rewardID, std::string_view enemyRefName, const LevelObjectBase& obj);
	static void TryMarkRewardForObject(int rewardID, const LevelObjectBase& obj);

	// --- Feedback on screen
	enum class EffectType {
		Damage,
		Health,
		ChargeRight,
		ChargeLeft,
		ShootRight,
		ShootLeft,
		Shield = Health,
		Recharge = Health
	};
	// Damage and Health flash towards the given viewport position, but stay near the middle of the screen.
	static void CreateScreenEffect(EffectType type, Vec2 viewPortCenterPos);
	static void TunnelMetersResetForNewGame(double final, bool infMode);
	static void UpdateTunnelAdvancedMeters(double meters);

	// The steering reports input far outside the tunnel; the count decays by one per frame.
	static void ErrorControls();
	static int outOfLevelCounter();

	// Sets the number of free credits until the wrist-rest popup to a random 40..80, whatever the reason.
	enum class WristResetType { Init, WatchedAD, FinishedPlaying };
	static void ResetWristRestCounter(WristResetType resetType);

	void OnClickShowAdVideo(); // a video without a reward

protected:
	void OnWake() override;
	void OnStart() override;
	void OnLastUpdate() override;

private:
	static void startCalibrationAndGameLogic(LevelSetup& level, int customValue, int stage);
	static void AllowForcedAD();
	static void DieIfScheduled();
	static void dieForced();

	Ref<ScreenEffectAnimator> effectDamage, effectHealth;
	Ref<ScreenEffectAnimator> effectCharge, effectChargeLeft, effectShoot, effectShootLeft;
};
