#pragma once

#include "game/level/ai/AIParameters.h"
#include "game/level/enemies/EnemyWeaponSetup.h"

#include <array>
#include <optional>
#include <span>

// The behavior of one level object: a list of actions for each state, plus its sight, timers and weapons. An action is
// a plain function filed with its own parameters (see AIActions; AISetups assembles them). Each tick the actions leave
// a UV offset and a rotation, which the object applies to its placement.
class AISetup : public Pooled<AISetup> {
public:
	using AICreationSettings = ::AICreationSettings;
	using StateParameters = ::StateParameters;
	using AISight = ::AISight;
	using TimerGroup = ::TimerGroup;

	// Whether the UV offset restarts from zero every tick or accumulates.
	enum class PositionMode { None, ResetOnEachUpdate, SummedToPrevious };
	// The current state is Idle, CanSeePlayer or WeaponPowerUp. The Always list runs in each of them, the Killed list
	// only through CallKillEvents.
	enum class LogicState { Idle, Move, CanSeePlayer, WeaponPowerUp, Killed, Last, Always = Move };

	using Action = void (*)(const StateParameters&);
	struct AIActionDelegate {
		Action func;
		AICreationSettings customValues;
	};

	AISetup();
	static AISetup& createAI(PositionMode posMode);

	// --- Actions
	void AddStateAction(LogicState state, Action func,
						const AICreationSettings& settings = AICreationSettings::empty());
	// Also runs the action once, now.
	void AddRuntimeStateAction(LogicState state, LevelObjectBase& obj, float gameTick, Action func);
	// Makes the object finish the logic event of `settings`, if there is one, when it or its last turret dies.
	// Until then the object is marked red whenever it hides its turrets.
	void init_BossKillEvent(const AICreationSettings& settings);
	void RemoveAllCommands();
	std::span<const AIActionDelegate> Actions(LogicState state) const { return actions_.at(size_t(state)); }

	// --- Weapons
	void AddWeapon(EnemyWeaponSetup& weaponRecycle) { Weapons_recycled.push_back(&weaponRecycle); } // takes ownership
	EnemyWeaponSetup* GetWeapon(int weaponIndex) const; // null when out of range
	std::span<EnemyWeaponSetup* const> Weapons() const { return Weapons_recycled; }
	void FirstActionDelay(float initialWeaponCooldownDelay);

	// --- Called by the object
	void UpdateTick4Mover(LevelObjectBase& myObject, float gameTick);
	// Runs the Killed list, at most once in the object's life.
	void CallKillEvents(LevelObjectBase& myObject);

	// --- Called by actions and weapons
	bool canSeePlayer() const;
	// Shows the charge flare for this frame only.
	void updateFlare(Vec3 wpos, float lerp);
	int ChargeFlareID() const { return FlareGroupClip_ID; }

	const AISight& Sight() const { return _aiSight; }
	void SetSight(const AISight& sight);

	// Outputs, read by the object after each tick.
	Vec2 aiUV_ResetOnEachFrame; // added to its UV on the cross-section
	Quat objectRotation;        // applied after its base rotation
	Quat lerperRotation;        // applied after the rotation of its path point

	// Requests of the running action, carried out by the list that runs it.
	bool HACKRemoveThisActionWhileIterating = false;
	bool HACKRemoveAllActionsFlyAwayAfterIterating = false; // blow up the boss once the list has run

	PositionMode positionEvaluationMode = PositionMode::ResetOnEachUpdate;
	LogicState curState = LogicState::Idle;
	EnemyStats curStats;
	TimerGroup timerGroup;
	OnceValue stateValue1, stateValue2, stateValue3, stateValue4; // scratch memory for actions

	// An optional hook that fills the stack when CallInit runs.
	void (*onBuildAIStack)(AISetup&, LevelObjectBase&, const AICreationSettings&) = nullptr;
	void CallInit(LevelObjectBase& levelObject, const AICreationSettings& settings);

	void recycle();

private:
	struct Eye {
		Vec3 position;
		Quat rotation;
	};

	void updateSight(const LevelObjectBase& myObject);
	void RunCurrentState(StateParameters& values);
	void InvokeActions(LogicState state, StateParameters& values);

	std::array<std::vector<AIActionDelegate>, size_t(LogicState::Last)> actions_;
	std::vector<EnemyWeaponSetup*> Weapons_recycled;
	AISight _aiSight;
	std::optional<Eye> eye_; // empty until the object has a position
	Vec2 hackSummedLocation; // the UV offset carried over in SummedToPrevious mode
	int FlareGroupClip_ID = 0;
};
