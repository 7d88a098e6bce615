#pragma once

#include "core/runtime/KeshBehavior.h"

// Starts the tunnel and flies through it: once a frame, before the game has its turn.
class TunnelManager : public KeshBehavior, public IKeshUpdate_FirstSingle {
	COMPONENT(TunnelManager, KeshBehavior)

public:
	// By how much the speed changes in a second; 500 and more means at once.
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

	static TunnelManager* instance(); // none before its scene is there

	Ref<SceneObject> rootRims;      // the strips of light stand below it, placed in the world: it must not move
	bool doTunnelOrigoAlign = true; // keeps the player near the origin, where numbers are exact

	SceneObject& RootRims();

	void Init(); // called once, by the game
	void OnFirstUpdate() override;
	static void CreateAndAddNewBit(); // as the current game mode wants it

	static void SetNewGameSpeed(float spd, SpeedChangePresets preset);
	static void SetNewSpeedByPreset2(float spd, SpeedChangePresets preset) { SetNewGameSpeed(spd, preset); }
	static void debugSetNewSpeedByDuration(float spd, float duration);
	static void SetNewSpeedByChangeSpeed2(float spd, float changePerSecond);
	static void SetMinimumSpeedFailsafe(float spd);
	static void StoreCurrentSpeedTargetAsDefault();
	static void RestoreLastRecordedSpeed(SpeedChangePresets preset);

private:
	void processRealigning();
	void onTickAlways(double deltaTime);
	void StepLerpers(double meters);
	void doTunnelProcessing(double deltaTime);
};
