// The building blocks of enemy behavior. Each runs once per tick from a list of an AISetup and reads its parameters
// from values.customValues. Motions compute an absolute offset or rotation from their time base, so they never drift.
#pragma once

#include "engine/base/Math.h"

struct StateParameters;

namespace AIActions {

// --- Turret states: Idle -> CanSeePlayer -> WeaponPowerUp -> Idle

void _WaitPlayerBecomeShootingDistance(const StateParameters& values);
void _IdleWhenPlayerNotSeen(const StateParameters& values);
// Starts charging once the reaction time has passed.
void _RecognizerWait(const StateParameters& values);

// --- Boss kills: both finish the logic event

void _Killed_ChildrenOrCousinKilled_SetEvent(const StateParameters& values);
void _Killed_SelfDied_SetEvent(const StateParameters& values);

// --- Moves

// Makes a broken-off piece fall.
void _MoveGravity(const StateParameters& values);
// Swings along one axis across Range, where -1 and 1 are the tunnel walls.
void _Move_VH_PingPong(const StateParameters& values);
// Circles on a radius that varies between DistanceNear and DistanceFar.
void _Move_Spiral(const StateParameters& values);
// Keeps the object's box inside the tunnel. File it after the actions that move.
void _MoveClampOOBB2Tunnel(const StateParameters& values);
// Slides to PosOpen within 1 / Speed seconds of the death of the last watched child, or of the boss's defeat.
void _OpenDoorWhenChildrenDestroyed(const StateParameters& values);
// Shuts and opens once in every Frequency meters of the player's approach.
void _MoveGuillotine(const StateParameters& values);
// A short twitch along the tunnel that announces the first flip of _Rotate_FlipVH_Looping.
void _BounceAtTime(const StateParameters& values);
// The swing of _Move_VH_PingPong over any range, by life time.
float calcPingPongPos(const StateParameters& values, Vec2 moveRange);

// --- Rotations

void _Rotate_VH(const StateParameters& values);
// Tumbles about all three axes.
void _Rotate_Freely(const StateParameters& values);
// Makes half a turn while the player closes in from DistanceFar to DistanceNear.
void _Rotate_FlipVH_Once(const StateParameters& values);
// Flips over and back once per cycle, at the two phases FlipsAt.
void _Rotate_FlipVH_Looping(const StateParameters& values);
void _Rotate_FlipVH_Looping_WithBounce(const StateParameters& values);

// --- Beams

// Stretches the object and its laser between the two ports of its structure, and kills it when one of them is gone.
void _LaserBeamBetweenPorts(const StateParameters& values);

} // namespace AIActions
