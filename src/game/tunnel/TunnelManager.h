#pragma once

#include "core/runtime/KeshBehavior.h"

// Starts the tunnel and advances the flight through it, once per frame in the First phase.
class TunnelManager : public KeshBehavior, public IKeshUpdate_FirstSingle {
	COMPONENT(TunnelManager, KeshBehavior)

public:
	// Rates of speed change in m/s per second; 500 or more applies the new speed immediately.
	enum SpeedChangePresets {
		Slow = 1,
		ScoreMenu = 10,
		BossKilled = 10,
		GameLevelRestoreSpeed = 10,
		StarStretch = 20,
		Menu = 20,
		DifficultySpeedUp = 20,
		Calibration = 21,
		StartNewGame = 30,
		LevelStart = 30,
		Config = 31,
		GameLevelInitialSpeed = 40,
		Fast = 40,
		BossEncounter = 40,
		Boost = 50,
		FirstBitToMainmenu = 50,
		SlowDown = 51,
		ExitCancelGame = 100,
		Immediate = 500
	};

	static TunnelManager* instance(); // null until its scene is loaded

	Ref<SceneObject> rootRims;      // parent of the rim meshes; their vertices are in world space, so it must not move
	bool doTunnelOrigoAlign = true; // floating origin: keeps coordinates small, where floats are precise

	SceneObject& RootRims();

	void Init(); // called once, by GameManager
	void OnFirstUpdate() override;
	static void CreateAndAddNewBit(); // asks the current game mode for its setup

	static void SetNewGameSpeed(float spd, SpeedChangePresets preset);
	static void SetNewSpeedByPreset2(float spd, SpeedChangePresets preset) { SetNewGameSpeed(spd, preset); }
	static void debugSetNewSpeedByDuration(float spd, float duration);
	static void SetNewSpeedByChangeSpeed2(float spd, float changePerSecond);
	static void SetMinimumSpeedFailsafe(float spd);
	// The last game may have ended at any speed: brakes in time for the next one.
	static void FinishSpeedChangeBeforeGame();
	static void StoreCurrentSpeedTargetAsDefault();
	static void RestoreLastRecordedSpeed(SpeedChangePresets preset);

private:
	void processRealigning();
	void onTickAlways(double deltaTime);
	void StepLerpers(double meters);
	void doTunnelProcessing(double deltaTime);
};
