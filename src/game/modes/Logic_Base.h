#pragma once

#include "game/flow/LevelSetup.h"
#include "game/modes/Logic.h"
#include "game/rims/TunnelGFX.h"
#include "game/tunnel/BitSetup.h"
#include "game/tunnel/Lerper.h"
#include "game/tunnel/TurnSetup.h"
#include "maths/random/RandomStates.h"

#include <functional>
#include <map>

// What drives the tunnel for a while: a menu, a countdown, or a level. It answers each request for the next bit, by its
// own seeds, and hears when the player reaches its bits. Switched away, it still looks after those that it made.
class Logic_Base : public std::enable_shared_from_this<Logic_Base> {
public:
	enum class EventState { Created, EventFinished };
	enum class BossMode { StillPlaying, BossEncountered, BossBattle, BossKilled };

	Logic_Base();
	virtual ~Logic_Base();

	// Makes a mode of a class and activates it: what the registry knows of it.
	template<class Mode> static std::shared_ptr<Logic_Base> Start(const Logic::ActivationSettings& settings) {
		const auto mode = std::make_shared<Mode>();
		mode->InitAndActivate(settings);
		return mode;
	}

	// --- Called by the registry
	void InitAndActivate(const Logic::ActivationSettings& useSettings);
	BitSetup* OnRequestBit();
	void UpdateCurrentLogicTick(float gameTick); // the score of endless levels
	void OnReplaced();                           // by another mode: goes on until its last bit has gone by
	void ForceStopLogic();

	// --- Asked by others
	int MyUniqueID() const { return _myCreationIndex; }
	bool ImStillActive() const;
	bool IsMine(const WorldBit& wbit) const;
	static bool IsFirstEvent(const Lerper& eventLerper, Lerper::LerperEvent eve);
	int GetLevelDifficulty() const { return LevelSettings.difficultyLevel; }
	int GetEnemyDifficulty() const { return LevelSettings.difficultyEnemy; }
	int GetWallDifficulty() const { return LevelSettings.difficultyWalls; }
	int GetLevelStageNum() const { return LevelSettings.levelStageNum; }
	float CalcWallDifficultyLerp(float maxDifficulty) const { return float(GetWallDifficulty()) / maxDifficulty; }

	LevelDifficultyValues LevelSettings;
	std::shared_ptr<RecyclableRandomStates> randomGenerators = std::make_shared<RecyclableRandomStates>();

	// One for the whole game; each activation sets it back.
	static BossMode& curLevelState();

	// --- Named events, by which patterns, enemies and triggers in the tunnel tell each other how far things are
	using EventCallback = std::function<void(const std::string& eventID, EventState)>;
	void CreateEventID(const std::string& eventID, EventCallback callback); // the first callback of a name stays
	void TriggerEventID(const std::string& eventID, EventState state);
	bool IsEventFinished(const std::string& eventID) const;
	void StoreCustomEventID(const std::string& eventID, float customValue);
	float TryGetCustomEventID(const std::string& eventID, float fallbackValue) const;

protected:
	// --- What the modes are made of, in the order in which it is called. Bits count from 1.
	virtual void InitAndPrepare() {}
	virtual void onBeforeFirstBit() {}
	virtual void onGameOnlyBitCreatorFrom1(int /*bitIndex*/) {}
	virtual void onRequestDecorationEveryBitsFrom1(int /*bitIndex*/) {}
	virtual CountedRef<BitSetup> onRequestBit_Shared() { return MakeBit(BitType::Turn); }
	virtual void processEvent(Lerper& /*eventLerper*/, Lerper::LerperEvent, WorldBit&) {}
	virtual void LogicEnded(); // its last bit has gone by

	// --- For them to use
	CountedRef<BitSetup> MakeBit(BitType type); // from the turn and the looks below
	void ListenToLerpers();
	void SetInitialDefaultSpeed(float spd);
	void AddSpeedToCurrentStage(float spd);

	// These choose the turn of the bits to come. A path that has strayed too far up or down is first led back.
	void testUpdateTurns(int bitIndex);
	void testGoStraight(int bitIndex);
	void turnCheckForOrigoReset(bool doNotLevel2Horizon);

	// A strip of light, and a twin of it in other colours that winds around the tunnel.
	struct Recipe {
		TunnelGFX::ColorStore& colors; // filled anew
		std::span<const ColorSet> baseColors;
		bool inHarmony; // or any colours at all
		float rimWidth, extraWidth;
		int depthOffset;
		void (*create)(VisualComposite&, Reserver&, const TunnelGFX::Config&);
		float brightness;
	};
	void DecorateWithTwins(Reserver& reserver, const Recipe& recipe);
	// Two for the streams beside the main one.
	void visualEvent_Decoration(Reserver& reserver);
	void visualEvent_Decoration2nd(Reserver& reserver); // only on good machines

	CountedRef<TurnSetup> lastTurn_AutoRecycled;
	std::vector<CountedRef<VisualSetup>> visualSetups; // of the next bit
	VisualComposite visualComposite_Recycle;
	TunnelGFX::ColorStore ColorsMain, ColorsSec, ColorsDecoration1, ColorsDecoration2;
	bool RestoreOrigoMode = false;
	Logic::ActivationSettings storedInitSettings_HACK;

private:
	struct Event {
		EventState state = EventState::Created;
		EventCallback callback;
	};

	void StopListening();
	void InitFromSetup(const Logic::ActivationSettings& useSettings);
	void onBeforeFirstBit2();
	void StartGame();
	double calcScore4Meter(double metersTravelled) const;
	void onLerperEvent(Lerper& eventLerper, Lerper::LerperEvent eve, WorldBit& bit);

	std::map<std::string, Event> activeEvents;
	std::map<std::string, float> eventValues;
	CountedRef<BitSetup> lastBit_AutoRecycled;
	std::vector<Lerper*> listenedTo;
	bool imGameLogic = false, logicFirstBitHasBeenCreated = false;
	int _myCreationIndex = 0, bitsRequestedCounter = 0;
	double metersTravelledSinceLastTick = 0;
};
