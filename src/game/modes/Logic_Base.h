#pragma once

#include "game/flow/LevelSetup.h"
#include "game/modes/Logic.h"
#include "game/modes/LogicEvent.h"
#include "game/modes/patterns/Pattern.h"
#include "game/rims/TunnelGFX.h"
#include "game/tunnel/BitSetup.h"
#include "game/tunnel/Lerper.h"
#include "game/tunnel/TurnSetup.h"
#include "math/random/RandomStates.h"
#include "palette/CurveRimStripesStore.h"

#include <map>
#include <memory>

// The base class of every game mode: a menu background, the countdown, or a level. A mode answers each request for the
// next tunnel bit from its own seeded generators. After it is switched away it keeps receiving the lerper events of the
// bits it created, and ends when the last of them has passed.
class Logic_Base : public std::enable_shared_from_this<Logic_Base> {
public:
	using EventState = LogicEventState;
	enum class BossMode { StillPlaying, BossEncountered, BossBattle, BossKilled };
	enum class BossType { None, Door, Block, ShootingRange, HexagonGrid, Last };

	Logic_Base();
	virtual ~Logic_Base();

	// Creates and activates a mode. This is the function that a mode registers under its class name.
	template<class Mode> static std::shared_ptr<Logic_Base> Start(const Logic::ActivationSettings& settings) {
		const auto mode = std::make_shared<Mode>();
		mode->InitAndActivate(settings);
		return mode;
	}

	// --- Called by the registry
	void InitAndActivate(const Logic::ActivationSettings& useSettings);
	BitSetup* OnRequestBit();
	void UpdateCurrentLogicTick(float gameTick); // updates the HUD meter and the distance score of endless levels
	void OnReplaced();                           // another mode has become the current one
	void ForceStopLogic();                       // the game is torn down: drops series, events and collision groups

	// --- Queries
	int MyUniqueID() const { return _myCreationIndex; }
	bool ImStillActive() const;
	bool IsMine(const WorldBit& wbit) const;
	static bool IsFirstEvent(const Lerper& eventLerper, Lerper::LerperEvent eve);
	int GetLevelDifficulty() const { return LevelSettings.difficultyLevel; }
	int GetEnemyDifficulty() const { return LevelSettings.difficultyEnemy; }
	int GetWallDifficulty() const { return LevelSettings.difficultyWalls; }
	int GetLevelStageNum() const { return LevelSettings.levelStageNum; }
	float CalcWallDifficultyLerp(float maxDifficulty) const { return float(GetWallDifficulty()) / maxDifficulty; }
	float GetWallDifficultyLerp_OBSOLETE() const { return CalcWallDifficultyLerp(5); }

	LevelDifficultyValues LevelSettings;
	std::shared_ptr<RecyclableRandomStates> randomGenerators = std::make_shared<RecyclableRandomStates>();

	// How far the running stage has come. Shared by all modes; every activation resets it to StillPlaying.
	static BossMode& curLevelState();

	// --- Named events, through which patterns, enemies and triggers report progress (a boss has been killed)
	using EventCallback = LogicEventCallback;
	// Registering an id again resets its state but keeps the first callback.
	void CreateEventID(const std::string& eventID, EventCallback callback);
	void TriggerEventID(const std::string& eventID, EventState state); // ignores ids that aren't registered
	bool IsEventFinished(const std::string& eventID) const;
	void StoreCustomEventID(const std::string& eventID, float customValue);
	float TryGetCustomEventID(const std::string& eventID, float fallbackValue) const;

	// --- Bosses
	static BossType GetBoss4Stage(int stage);
	// Places the triggers of a boss series: at its start one that slows the player and one that stops the player
	// `extraSpace` meters early, at its end one that wins the game. Every boss pattern calls this first.
	void onBossArrivalHelper(Patterns::EventType even, const LevelCreator::Creator& me, float extraSpace);

	// --- Collision groups: the objects of a group hurt the player only once between them
	// Objects that are created during the lifetime of this guard join one new group. Groups don't nest.
	class [[nodiscard]] usingClassCollisionID {
	public:
		usingClassCollisionID();
		usingClassCollisionID(const usingClassCollisionID&) = delete;
		~usingClassCollisionID();
	};
	static usingClassCollisionID NewCollisionGroup() { return {}; }
	static int CurrentCollisionCreationID(); // 0 outside a group
	// True for a group's first collision and for unknown groups.
	static bool IsCollisionGroupAndReset(int groupIndex);

protected:
	// --- Hooks, in call order. Bit indices count from 1.
	virtual void InitAndPrepare() {}
	virtual void onBeforeFirstBit() {}
	virtual void onGameOnlyBitCreatorFrom1(int /*bitIndex*/) {}
	virtual void onRequestDecorationEveryBitsFrom1(int /*bitIndex*/) {}
	// The default is what nearly every mode needs: an owned bit with the current turn and rims.
	virtual CountedRef<BitSetup> onRequestBit_Shared() { return MakeBit(BitType::Turn); }
	virtual void processEvent(Lerper& /*eventLerper*/, Lerper::LerperEvent, WorldBit&) {}
	virtual void LogicEnded(); // all three lerpers have left the mode's last bit

	// --- Helpers for the hooks
	CountedRef<BitSetup> MakeBit(BitType type); // from lastTurn_AutoRecycled and visualSetups
	void ListenToLerpers();
	void SetInitialDefaultSpeed(float spd);
	void AddSpeedToCurrentStage(float spd);

	void ForceStopAllCreators4BossEncounter() { levelCreators_Recycle.RecycleAll_AtLogicEnded(); }
	void initBossBattle(BossType bossType); // None and unknown values give a goal without a boss
	// Starts a series tied to the event "bossKilled" and enters BossBattle.
	void StartBossSeries(Patterns::Pattern boss);
	BossType debugGetRandomBoss();

	// These choose the turn of the following bits. A path that has climbed or sunk too far is steered back first.
	void testUpdateTurns(int bitIndex);
	void testGoStraight(int bitIndex);
	void turnCheckForOrigoReset(bool doNotLevel2Horizon);

	// Adds a visual stream that calls `recipe`, a member function of the mode, every `everyBits` bits.
	template<class Mode> void AddRimStream(StepperIDs id, int everyBits, void (Mode::*recipe)(Reserver&)) {
		visualComposite_Recycle.AddVisual(
			id, ReserveType::Rim, everyBits,
			[this, recipe](StepperIDs, Reserver& reserver) { (static_cast<Mode*>(this)->*recipe)(reserver); });
	}

	// The kinds of random falloff for the first and second texture of a color group.
	using Falloff = CurveRimStripesStore::RandomMode;
	struct Falloffs {
		Falloff first, second;
	};
	// Fills `store` (group Main: the color and a neighbor; group Sec: its opposite and a triad color) and returns the
	// default rim settings with those colors. Without `inHarmony` all four are unrelated random colors.
	TunnelGFX::Config PickRimColors(TunnelGFX::ColorStore& store, const ColorInfo& color, Falloffs main, Falloffs sec,
									bool inHarmony = true);

	// A rim, plus a copy of it in the secondary colors that spirals around the tunnel.
	struct Recipe {
		TunnelGFX::ColorStore& colors; // overwritten
		std::span<const ColorSet> baseColors;
		bool inHarmony = true;
		float rimWidth, extraWidth;
		int depthOffset = 0;
		void (*create)(VisualComposite&, Reserver&, const TunnelGFX::Config&);
		float brightness;
	};
	void DecorateWithTwins(Reserver& reserver, const Recipe& recipe);
	// Recipes for the secondary visual streams.
	void visualEvent_Decoration(Reserver& reserver);
	void visualEvent_Decoration2nd(Reserver& reserver); // does nothing on low-quality devices

	static constexpr int BASE_BIT_RHYTHM_DECORATION = 3; // bits between two decorations

	CountedRef<TurnSetup> lastTurn_AutoRecycled;
	std::vector<CountedRef<VisualSetup>> visualSetups; // the rims of the next bit; refilled for every bit
	VisualComposite visualComposite_Recycle;
	LevelCreator::StepperList levelCreators_Recycle; // the running series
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
	void commonGameLevelBeforeFirstBitSetup();
	double calcScore4Meter(double metersTravelled) const;
	void onLerperEvent(Lerper& eventLerper, Lerper::LerperEvent eve, WorldBit& bit);
	void recycleVisualAndLevelCreators();
	void forceKillEventsAtLogicEnd();
	static void ClearCollisionGroups();

	std::map<std::string, Event> activeEvents;
	std::map<std::string, float> eventValues;
	CountedRef<BitSetup> lastBit_AutoRecycled;
	std::vector<Lerper*> listenedTo_;
	bool imGameLogic = false;
	bool logicFirstBitHasBeenCreated = false;
	int _myCreationIndex = 0;
	int bitsRequestedCounter = 0;
	double metersTravelledSinceLastTick = 0;
};
