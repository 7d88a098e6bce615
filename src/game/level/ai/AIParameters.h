// The value records that configure and drive an AI stack.
#pragma once

#include "core/helpers/TimeValue.h"
#include "game/modes/LogicEvent.h"
#include "math/Int4.h"
#include "math/TunnelSize.h"
#include "math/collision/CullingFrustum.h"

class AISetup;
class LevelObjectBase;

// The difficulty at which difficulty-scaled AI values stop changing.
inline constexpr float MEAN_MAX_LEVEL = 20;

// The parameters of one AI action. The slots are untyped; each behavior uses the views that fit it, and views that
// stand together below share a slot.
struct AICreationSettings {
	// All zero, and watching the structure whose scope is open.
	static AICreationSettings empty();

	int difficulty = 0;
	std::string EventID; // the logic event to report to; empty for none
	int StructureID = 0; // the structure to watch; 0 for none
	Int4 intValues, modeValues;
	Vec4 fValues, fExtraPosition;

	bool HasEventID() const { return !EventID.empty(); }
	bool ShouldHaveChildren() const { return StructureID != 0; }

	// The axis of a move or rotation.
	bool ImVertical() const { return modeValues.x > 0; }
	void SetImVertical(bool on) { modeValues.x = on; }

	// Marks the mirrored member of a pair of doors.
	void SetImFlipped(bool on) { modeValues.y = on; }

	// The time base of a motion: the AI's life time in seconds (true) or its distance to the player in meters.
	// For a door: it slides along the tunnel's vertical (true) or along its own up axis.
	bool ImConstantSpeedOrPlayerDistance() const { return modeValues.z > 0; }
	void SetImConstantSpeedOrPlayerDistance(bool on) { modeValues.z = on; }
	bool ImLerperOrLocalOriented() const { return modeValues.z > 0; }
	void SetImLerperOrLocalOriented(bool on) { modeValues.z = on; }

	// Watch only the object's own children (true), or those of the whole structure.
	bool MyChildrenOrCousin() const { return modeValues.w > 0; }
	void SetMyChildrenOrCousin(bool on) { modeValues.w = on; }

	// The rate of a motion; for flips and guillotines, the length of a cycle.
	float Frequency() const { return fValues.x; }
	void SetFrequency(float value) { fValues.x = value; }
	float Speed() const { return fValues.x; }
	void SetSpeed(float value) { fValues.x = value; }
	float RotationSpeed() const { return fValues.x; }

	// A phase offset, added to the time base.
	float OffsetZNormalized01() const { return fValues.y; }
	void SetOffsetZNormalized01(float value) { fValues.y = value; }

	// A pair of values: a distance window, a range, two radii, or the two flip points of a cycle.
	Vec2 Range() const { return {fValues.z, fValues.w}; }
	void SetRange(Vec2 range) { fValues = {fValues.x, fValues.y, range.x, range.y}; }
	Vec2 FlipsAt() const { return Range(); }
	void SetFlipsAt(Vec2 phases) { SetRange(phases); }

	float PosClosed() const { return fExtraPosition.x; }

	float PosOpen() const { return fExtraPosition.y; }
	void SetPosOpen(float value) { fExtraPosition.y = value; }

	// Half the duration of a flip, as a fraction of the cycle.
	float FlipTimeRange() const { return fExtraPosition.w; }
	void SetFlipTimeRange(float value) { fExtraPosition.w = value; }

	// --- Not called by the game

	bool ImFlipped() const { return modeValues.y > 0; }

	void SetRotationSpeed(float value) { fValues.x = value; }

	float DistanceNear() const { return fValues.z; }
	void SetDistanceNear(float value) { fValues.z = value; }
	float DistanceFar() const { return fValues.w; }
	void SetDistanceFar(float value) { fValues.w = value; }
	Vec2 UV() const { return Range(); }
	void SetUV(Vec2 uv) { SetRange(uv); }

	void SetPosClosed(float value) { fExtraPosition.x = value; }

	float AnimTimeRange() const { return fExtraPosition.w; }
	void SetAnimTimeRange(float value) { fExtraPosition.w = value; }
	float ExtraValue() const { return fExtraPosition.w; }
	void SetExtraValue(float value) { fExtraPosition.w = value; }
};

// The argument of an AI action.
struct StateParameters {
	AISetup& myAI;
	LevelObjectBase& myObject;
	float tick = 0;                  // game seconds
	AICreationSettings customValues; // filed with the running action

	// Reports to the logic event named in customValues.
	void TriggerEvent(LogicEventState eventMode) const;

	TunnelSize GetTunnelSize() const;
	float MeterDistance2Player_Zero() const; // 0 for an object that has no position yet

	// --- Not called by the game

	Vec2 GetTunnelRadius() const { return GetTunnelSize().RawRadius(); }
	bool IsLocationValid() const;

	// The suffix names the result for an object that has no position yet.
	float WorldDistance2Player_Inf() const;
	float WorldDistance2Player_Zero() const;
	float MeterDistance2Player_Inf() const;
};

// The view volume in which an enemy notices the player.
struct AISight {
	enum class SightDirection { FrustumForward, FrustumUp, FrustumBack, Blind };

	static constexpr Vec2 SHORTRANGE_DISTANCES{5, 50};
	static constexpr Vec2 LONGRANGE_DISTANCES{25, 90};
	static const AISight blind, laserBeam, laserTurretRotating, LaserShortRange_Up, LaserShortRange_Back,
		missileBattery;

	SightDirection SightMode = SightDirection::FrustumForward;
	float viewAngleHorizontal = 80, viewAngleVertical = 80; // degrees
	Vec2 viewNearFar = SHORTRANGE_DISTANCES;

	// The view direction relative to the object.
	Quat sightBaseOrientation() const;
	float Aspect() const { return viewAngleVertical / viewAngleHorizontal; }
	CullingFrustum FrustumAt(Vec3 eyePosition, Quat objectRotation) const;
};

inline constexpr AISight AISight::blind{SightDirection::Blind, 0, 0, {0, 0}};
inline constexpr AISight AISight::laserBeam{SightDirection::FrustumForward, 55, 55, SHORTRANGE_DISTANCES};
inline constexpr AISight AISight::laserTurretRotating{SightDirection::FrustumForward, 25, 25, SHORTRANGE_DISTANCES};
inline constexpr AISight AISight::LaserShortRange_Up{SightDirection::FrustumUp, 185, 185, SHORTRANGE_DISTANCES};
inline constexpr AISight AISight::LaserShortRange_Back{SightDirection::FrustumBack, 185, 185, SHORTRANGE_DISTANCES};
inline constexpr AISight AISight::missileBattery{SightDirection::FrustumUp, 185, 185, LONGRANGE_DISTANCES};

// The clocks of one AI.
struct TimerGroup {
	static TimerGroup Default() { return {}; }

	TimeValue lifeTimer = TimeValue::LifeInfinite; // the time base of time-driven motions
	TimeValue actionTimer = TimeValue::OneSecond;  // the reaction time between seeing the player and charging
	TimeValue shieldTimer = TimeValue::Never;
	TimeValue healingTimer = TimeValue::Never;

	// Shortens the action timer with the difficulty.
	void Init_Turret(int difficulty);
	// Stops and rewinds every timer.
	void Invalidate();

	// --- Not called by the game

	// An event time of 0 turns the shield or healing timer off.
	void Init(float actionEvent, float shieldEvent, float healingEvent);
	// These shorten their timer with the difficulty.
	void Init_Wall(int difficulty) { Init_Turret(difficulty); }
	void Setup_Shield(int difficulty);
	void Setup_Healing(int difficulty);
};
