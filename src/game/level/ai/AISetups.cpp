#include "game/level/ai/AISetups.h"

#include "game/level/ai/AIActions.h"
#include "game/level/objects/LevelObjectBase.h"

namespace AISetups {
namespace {

using LogicState = AISetup::LogicState;
using namespace AIActions;

// The difficulty at which flips are at their hardest.
constexpr float MEAN_FLIP_LEVEL = 30;

AICreationSettings ForDifficulty(int difficulty) {
	AICreationSettings settings = AICreationSettings::empty();
	settings.difficulty = difficulty;
	return settings;
}

enum class TimeBase { PlayerDistance, LifeTime };

AICreationSettings Periodic(int difficulty, TimeBase timeBase, float frequency, float offset) {
	AICreationSettings settings = ForDifficulty(difficulty);
	settings.SetImConstantSpeedOrPlayerDistance(timeBase == TimeBase::LifeTime);
	settings.SetFrequency(frequency);
	settings.SetOffsetZNormalized01(offset);
	return settings;
}

float ShrinkByDifficulty(float value, int difficulty) {
	return Lerp(value, 0.1f * value, float(difficulty) / MEAN_MAX_LEVEL);
}

AISetup& AddAlways(LevelObjectBase& object, AISetup::Action action, const AICreationSettings& settings) {
	AISetup& ai = init_NULL(object);
	ai.AddStateAction(LogicState::Always, action, settings);
	return ai;
}

} // namespace

AISetup& init_NULL(LevelObjectBase& object) {
	if (!object.debugGetAI()) object.AttachAI(&AISetup::createAI(AISetup::PositionMode::ResetOnEachUpdate));
	return *object.debugGetAI();
}

// --- Bosses and doors

AISetup* init_BossKillEvent(LevelObjectBase& object, const AICreationSettings& settings) {
	return settings.HasEventID() ? &init_OpenDoorWhenChildsDestroyedOrMe(object, settings) : nullptr;
}

AISetup& init_OpenDoorWhenChildsDestroyedOrMe(LevelObjectBase& object, const AICreationSettings& settings) {
	AISetup& ai = init_NULL(object);
	ai.init_BossKillEvent(settings);
	return ai;
}

AICreationSettings init_OpenDoorWhenChildsDestroyed_S(int difficulty, float offset, bool flipped) {
	AICreationSettings settings = ForDifficulty(difficulty);
	settings.SetImFlipped(flipped);
	settings.SetImLerperOrLocalOriented(true);
	settings.SetSpeed(4);
	settings.SetOffsetZNormalized01(offset);
	return settings;
}

AISetup& init_OpenDoorWhenChildsDestroyed(LevelObjectBase& object, bool justMyChildrenOrCousin, bool debugFlipFlop,
										  AICreationSettings settings) {
	settings.SetMyChildrenOrCousin(justMyChildrenOrCousin);
	init_BossKillEvent(object, settings);
	AISetup& ai = AddAlways(object, OpenDoorWhenChildrenDestroyed, settings);
	if (debugFlipFlop) init_RollerBar_VH_Looping(object, init_Rotate_FlipVH_Looping_S(settings.difficulty, 10, 0));
	return ai;
}

// --- Moves

AICreationSettings init_Guillotine_S(int difficulty, float freq, bool secondary, bool openAtPlayer) {
	AICreationSettings settings =
		Periodic(difficulty, TimeBase::PlayerDistance, ShrinkByDifficulty(freq, difficulty), openAtPlayer ? 0 : 0.5f);
	settings.SetImFlipped(secondary);
	settings.SetRange({0.3f, 0.5f});
	return settings;
}

AISetup& init_Guillotine(LevelObjectBase& object, const AICreationSettings& settings) {
	AISetup& ai = AddAlways(object, MoveGuillotine, settings);
	ai.timerGroup.Init_Wall(settings.difficulty);
	return ai;
}

AICreationSettings init_VH_PingPong_S(int difficulty, Vec2 range, bool vertOrHorz, float freq, float offset) {
	AICreationSettings settings =
		Periodic(difficulty, TimeBase::LifeTime, ShrinkByDifficulty(freq, difficulty), offset);
	settings.SetImVertical(vertOrHorz);
	settings.SetRange(range);
	return settings;
}

AISetup& init_VH_PingPong(LevelObjectBase& object, const AICreationSettings& settings) {
	return AddAlways(object, Move_VH_PingPong, settings);
}

AICreationSettings init_Bounce_S(int difficulty, bool vertOrHoriz, float frequency, float offset) {
	return init_RollerBar_VH_Looping_S(difficulty, vertOrHoriz, frequency, offset);
}

AISetup& init_Bounce(LevelObjectBase& object, const AICreationSettings& settings) {
	return AddAlways(object, BounceAtTime, settings);
}

AICreationSettings init_Spiral_S(int difficulty, float smallestRadius, float biggestRadius) {
	AICreationSettings settings = Periodic(difficulty, TimeBase::LifeTime, 0.8f, 0);
	settings.SetRange({smallestRadius, biggestRadius});
	return settings;
}

AISetup& init_Spiral(LevelObjectBase& object, const AICreationSettings& settings) {
	return AddAlways(object, Move_Spiral, settings);
}

AISetup& init_OOBB2Tunnel(LevelObjectBase& object, const AICreationSettings& settings) {
	return AddAlways(object, MoveClampOOBB2Tunnel, settings);
}

// --- Rotations

AICreationSettings init_Rotator_VorH_S(int difficulty, bool rotateAroundY, float frequency, float offset) {
	AICreationSettings settings = Periodic(difficulty, TimeBase::LifeTime, frequency, frequency * offset);
	settings.SetImVertical(rotateAroundY);
	return settings;
}

AISetup& init_Rotator_VorH(LevelObjectBase& object, const AICreationSettings& settings) {
	return AddAlways(object, Rotate_VH, settings);
}

AICreationSettings init_Rotator_Free_S(int difficulty, float frequency) {
	return Periodic(difficulty, TimeBase::LifeTime, frequency, 0);
}

AISetup& init_Rotator_Free(LevelObjectBase& object, const AICreationSettings& settings) {
	return AddAlways(object, Rotate_Freely, settings);
}

AICreationSettings init_Rotator_VH_FlipOnce_S(int difficulty, bool imVertHorz, float nearMeters) {
	AICreationSettings settings = ForDifficulty(difficulty);
	settings.SetImVertical(imVertHorz);
	settings.SetDistanceNear(Lerp(nearMeters, 0.53f * nearMeters, float(difficulty) / MEAN_FLIP_LEVEL));
	settings.SetDistanceFar(settings.DistanceNear() + 10);
	return settings;
}

AISetup& init_Rotator_VH_FlipOnce(LevelObjectBase& object, const AICreationSettings& settings) {
	AISetup& ai = AddAlways(object, Rotate_FlipVH_Once, settings);
	ai.timerGroup.Init_Wall(settings.difficulty);
	return ai;
}

AICreationSettings init_RollerBar_VH_Looping_S(int difficulty, bool vertOrHoriz, float frequency, float offset) {
	AICreationSettings settings = Periodic(difficulty, TimeBase::PlayerDistance, frequency, frequency * offset);
	settings.SetImVertical(vertOrHoriz);
	settings.SetFlipsAt({0.333f, 0.666f});
	settings.SetFlipTimeRange(0.122f);
	return settings;
}

AICreationSettings init_Rotate_FlipVH_Looping_S(int difficulty, float freq, float offset) {
	const float flippedShare = Lerp(0.7f, 0.1f, float(difficulty) / MEAN_FLIP_LEVEL);
	AICreationSettings settings = Periodic(0, TimeBase::LifeTime, freq, freq * offset); // its difficulty is never read
	settings.SetImVertical(true);
	settings.SetFlipsAt({0.5f - flippedShare / 2, 0.5f + flippedShare / 2});
	settings.SetFlipTimeRange(0.08f);
	return settings;
}

AISetup& init_RollerBar_VH_Looping(LevelObjectBase& object, const AICreationSettings& settings) {
	return AddAlways(object, Rotate_FlipVH_Looping, settings);
}

// --- Weapons

AICreationSettings init_Turret_S(int difficulty) { return ForDifficulty(difficulty); }

AISetup& init_Turret(LevelObjectBase& object, const AICreationSettings& settings) {
	AISetup& ai = AddAlways(object, IdleWhenPlayerNotSeen, settings);
	ai.AddStateAction(LogicState::Idle, WaitPlayerBecomeShootingDistance, settings);
	ai.AddStateAction(LogicState::CanSeePlayer, RecognizerWait, settings);
	ai.timerGroup.Init_Turret(settings.difficulty);
	ai.AddWeapon(EnemyWeaponSetup::GetWeapon(EnemyWeaponSetup::W_LASER, settings.difficulty));
	return ai;
}

AISetup& init_PracticeTarget(LevelObjectBase& object, const AICreationSettings& settings) {
	return init_Turret(object, settings);
}

AICreationSettings init_LaserBeam_S(int difficulty) { return ForDifficulty(difficulty); }

AISetup& init_LaserBeamUp(LevelObjectBase& object, const AICreationSettings& settings) {
	AISetup& ai = init_Turret(object, settings);
	ai.SetSight(AISight::LaserShortRange_Up);
	return ai;
}

AICreationSettings init_LaserPort_S(int difficulty, float freq, bool fireAtPlayer) {
	return Periodic(difficulty, TimeBase::PlayerDistance, freq, fireAtPlayer ? 0 : 0.5f);
}

AISetup& init_LaserPort(LevelObjectBase& object, const AICreationSettings& settings) {
	return AddAlways(object, LaserBeamBetweenPorts, settings);
}

} // namespace AISetups
