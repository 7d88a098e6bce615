// The building blocks of enemy behavior. Each runs once per tick from a list of an AISetup and reads its parameters
// from values.customValues. Motions compute an absolute offset or rotation from their time base, so they never drift.
#pragma once

#include "engine/base/Math.h"

struct StateParameters;

namespace AIActions {

// --- Turret states: Idle -> CanSeePlayer -> WeaponPowerUp -> Idle

void WaitPlayerBecomeShootingDistance(const StateParameters& values);
void IdleWhenPlayerNotSeen(const StateParameters& values);
// Starts charging once the reaction time has passed.
void RecognizerWait(const StateParameters& values);

// --- Boss kills: both finish the logic event

void Killed_ChildrenOrCousinKilled_SetEvent(const StateParameters& values);
void Killed_SelfDied_SetEvent(const StateParameters& values);

// Marks a boss's wall red while all guns that are left on it are on its far side.
void MarkWhileGunsAreHidden(const StateParameters& values);

// --- Moves

// Makes a broken-off piece fall.
void MoveGravity(const StateParameters& values);
// Swings along one axis across Range, where -1 and 1 are the tunnel walls.
void Move_VH_PingPong(const StateParameters& values);
// Circles on a radius that varies between DistanceNear and DistanceFar.
void Move_Spiral(const StateParameters& values);
// Keeps the object's box inside the tunnel. File it after the actions that move.
void MoveClampOOBB2Tunnel(const StateParameters& values);
// Slides to PosOpen within 1 / Speed seconds of the death of the last watched child, or of the boss's defeat.
void OpenDoorWhenChildrenDestroyed(const StateParameters& values);
// Shuts and opens once in every Frequency meters of the player's approach.
void MoveGuillotine(const StateParameters& values);
// A short twitch along the tunnel that announces the first flip of Rotate_FlipVH_Looping.
void BounceAtTime(const StateParameters& values);
// The swing of Move_VH_PingPong over any range, by life time.
float calcPingPongPos(const StateParameters& values, Vec2 moveRange);

// --- Rotations

void Rotate_VH(const StateParameters& values);
// Tumbles about all three axes.
void Rotate_Freely(const StateParameters& values);
// Makes half a turn while the player closes in from DistanceFar to DistanceNear.
void Rotate_FlipVH_Once(const StateParameters& values);
// Flips over and back once per cycle, at the two phases FlipsAt.
void Rotate_FlipVH_Looping(const StateParameters& values);
void Rotate_FlipVH_Looping_WithBounce(const StateParameters& values);

// --- Beams

// Stretches the object and its laser between the two ports of its structure, and kills it when one of them is gone.
void LaserBeamBetweenPorts(const StateParameters& values);

} // namespace AIActions
