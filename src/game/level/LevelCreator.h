// The level builder. A game mode asks for a pattern over a stretch of the tunnel; the builder turns that request into a
// series of callbacks, fired as the player flies on, each of which places objects at the far end of the tunnel.
#pragma once

#include "game/modes/LogicEvent.h"
#include "math/Int4.h"
#include "math/TunnelSize.h"

#include <vector>

class Lerper;
class Logic_Base;

namespace LevelCreator {

class LevelStepper;
class StepperList;

inline constexpr char EventName_BossKilled[] = "bossKilled";

// Describes one series: its length, the spacing of its events and the parameters of its pattern.
struct Creator {
	enum class BonusGroup { Any, Tutorial, BasicOnly, Weapons, Vurivaru, Salder };

	static Creator NewCount(Logic_Base* owner, double totalLength, int count);
	static Creator NewSingle(Logic_Base* owner, int eventCount) { return NewCount(owner, 20, eventCount); }

	Logic_Base* myLogic = nullptr; // owns the objects of the series
	std::string eventID;           // the logic event tied to the series; empty for none
	int myRewardID = 0;            // 0 for none
	double fullCreationLength = 0;
	int totalEventCount = 0; // below 1, doEventInMeterSteps gives the spacing
	double doEventInMeterSteps = 0;
	float halfZMoveOffset01 = 0; // delays every event by this fraction of a step
	float positionOffset01 = 0;  // for the pattern; the builder ignores it
	Int4 ints;
	Vec4 vector;

	// Set by the builder before each callback.
	LevelStepper* myStepper = nullptr;
	double curMeter = 0;

	// Gives the series a new reward group and returns its id.
	int CreateBonusGroup();
	// Ties the series to a logic event and registers that event with the owner.
	Creator& CreateEventID(std::string setID, LogicEventCallback callback);
	// Keeps positionOffset01, curMeter and vector.
	void Clear();

	// Named views of `ints` and `vector`.
	BonusGroup ItemGroup() const { return BonusGroup(ints.y); }
	void SetItemGroup(BonusGroup group) { ints.y = int(group); }
	int Probability() const { return ints.z; }
	void SetProbability(int percent) { ints.z = percent; }

	// --- Not called by the game

	static Creator NewMeters(Logic_Base* owner, double totalLength, double step);
	static Creator NewBoss(Logic_Base* owner) { return NewCount(owner, 40, 1); }

	Creator& Pars(int p1, int p2);
	Creator& Pars(float p1, float p2);
	Creator& WallTurrets(int maxTurrets);

	// More views of `ints` and `vector`.
	int WallCount() const { return ints.x; }
	void SetWallCount(int count) { ints.x = count; }
	int TurretMaxCount() const { return ints.x; }
	void SetTurretMaxCount(int count) { ints.x = count; }
	float WallRollingSpeed() const { return vector.x; }
	float WallMovingSpeed() const { return vector.y; }
	float WallFarDistance() const { return vector.z; }
	float WallNearDistance() const { return vector.w; }
};

// A running series. It calls back when it starts, at each event meter that the player has flown since, and when it
// ends. The builder owns it; a pointer to it is valid until the series ends or is recycled.
class LevelStepper {
public:
	enum class EventType { Event_Series_Start, Event, Event_Series_End };
	enum class MovementMode { Still, Speed, LinkedToSourceLerper };
	using delegateOnStepEvent = std::function<void(EventType, const Creator&)>;

	LevelStepper(delegateOnStepEvent callback, const Lerper& source, float speed, MovementMode mode,
				 const Creator& settings);
	~LevelStepper() { Recycle(); }
	LevelStepper(const LevelStepper&) = delete;

	void SendStart();
	// Fires at most one event, and ends the series once the player has flown its length.
	void UpdateAndSendEvents();
	// Ends the series without a callback. Safe from inside any callback, its own included.
	void Recycle();
	bool IsRunning() const { return myLerper_recycled != nullptr; }

	// --- Progress
	double StartingDistance2Player() const;
	double Distance2Start() const;     // meters flown since the series started
	double CurrentCreatorLerp() const; // 0..1 over the length
	float CurrentEventLerp() const;    // 0 at the first event, 1 at the last, 0.5 for a single one

	// --- The cross-section where objects are placed now
	TunnelSize CurTunnelSize() const;
	Vec2 CurTunnelRadius() const { return CurTunnelSize().RawRadius(); }
	Vec2 GetPaddedRadius(float padding) const { return CurTunnelSize().GetPaddedRadius(padding); }

	Creator creatorSettings;
	Lerper* myLerper_recycled = nullptr; // owned; null once the series has ended
	int EventCounter = 0;                // events fired so far
	int MaxEventCount = 0;               // events planned

	// --- Not called by the game

	double RealGameMeters() const { return startingLerperMeters + Distance2Start(); }
	Vec2 CurTunnelDiameter() const { return CurTunnelSize().RawDiameter(); }
	Vec2 GetPaddedDiameter(float padding) const { return GetPaddedRadius(2 * padding); }
	Vec2 GetTunnelEventSize() const { return CurTunnelRadius() * 1.3f; }

private:
	friend StepperList;

	void MoveLerper();
	void Send(EventType event, double meter);

	StepperList* refToOwnerLogic_autoRecycling = nullptr;
	const Lerper* refToOriginalLerperWeWereCreatedFrom;
	MovementMode moveMode;
	float mySpeed; // meters per tick
	double startingPlayerMeters, startingLerperMeters = 0, endMetersZeroBased;
	std::vector<double> eventsAtMetersZeroBased; // pending events, the nearest last
	delegateOnStepEvent onEvent;
};

// The series that one game mode has started, so that they can end with it.
class StepperList {
public:
	StepperList() = default;
	~StepperList() { RecycleAll_AtLogicEnded(); }
	StepperList(const StepperList&) = delete;

	void NewSimple(LevelStepper::delegateOnStepEvent callback, const Creator& settings);
	// Ends them all without their end callbacks.
	void RecycleAll_AtLogicEnded();

	// --- Not called by the game

	int Count() const { return int(steppers_.size()); }

private:
	friend LevelStepper;
	std::vector<LevelStepper*> steppers_;
};

// Starts a series that follows the world's far lerper. Its start callback runs before this returns.
LevelStepper& newSimple(LevelStepper::delegateOnStepEvent callback, const Creator& settings);
LevelStepper& newCreator(LevelStepper::delegateOnStepEvent callback, const Lerper& atLerper, float speed,
						 LevelStepper::MovementMode mode, const Creator& settings);

// Steps every running series once, oldest first, including those that a callback starts meanwhile.
void WorldUpdateTickAllCreators();

// --- Not called by the game

int ActiveCount();

} // namespace LevelCreator
