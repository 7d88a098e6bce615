// Assembles the behaviors of level objects. A maker (name ending in _S) packs a behavior's parameters, which the
// caller may adjust; the builder of the same name files the actions with the object's AI stack, creating the stack on
// first use. Builders called on one object therefore add up.
#pragma once

#include "game/level/ai/AISetup.h"

namespace AISetups {

// An empty stack.
AISetup& init_NULL(LevelObjectBase& object);

// --- Bosses and doors

// Finishes the event of `settings` when the object, or the last child of its structure, dies. Without an event id it
// attaches nothing and returns null.
AISetup* init_BossKillEvent(LevelObjectBase& object, const AICreationSettings& settings);
// The kill event alone, despite the name: nothing opens.
AISetup& init_OpenDoorWhenChildsDestroyedOrMe(LevelObjectBase& object, const AICreationSettings& settings);

// The caller sets PosOpen; `offset` and `flipped` have no effect. Still, keep the seeded draw that BossPatterns.cpp
// makes for `offset`, or the rest of the level changes. With `debugFlipFlop` the door also keeps turning over, showing
// each face in turn.
AICreationSettings init_OpenDoorWhenChildsDestroyed_S(int difficulty, float offset, bool flipped);
AISetup& init_OpenDoorWhenChildsDestroyed(LevelObjectBase& object, bool justMyChildrenOrCousin, bool debugFlipFlop,
										  AICreationSettings settings);

// --- Moves

// The game always passes a difficulty of 0: a higher one makes it slower.
AICreationSettings init_VH_PingPong_S(int difficulty, Vec2 range, bool vertOrHorz, float freq, float offset);
AISetup& init_VH_PingPong(LevelObjectBase& object, const AICreationSettings& settings);

AISetup& init_Bounce(LevelObjectBase& object, const AICreationSettings& settings);

// --- Rotations

AICreationSettings init_Rotator_VorH_S(int difficulty, bool rotateAroundY, float frequency, float offset);
AISetup& init_Rotator_VorH(LevelObjectBase& object, const AICreationSettings& settings);

// The first flips by the player's distance; the second by time, showing its far face more briefly at higher difficulty.
AICreationSettings init_RollerBar_VH_Looping_S(int difficulty, bool vertOrHoriz, float frequency, float offset);
AICreationSettings init_Rotate_FlipVH_Looping_S(int difficulty, float freq, float offset);
AISetup& init_RollerBar_VH_Looping(LevelObjectBase& object, const AICreationSettings& settings);

// --- Weapons

// A laser turret that looks along its forward axis.
AISetup& init_Turret(LevelObjectBase& object, const AICreationSettings& settings);

// A laser turret that watches the half-space above the surface it stands on.
AICreationSettings init_LaserBeam_S(int difficulty);
AISetup& init_LaserBeamUp(LevelObjectBase& object, const AICreationSettings& settings);

// For the beam between two laser ports.
AICreationSettings init_LaserPort_S(int difficulty, float freq, bool fireAtPlayer);
AISetup& init_LaserPort(LevelObjectBase& object, const AICreationSettings& settings);

// --- Not called by the game

AICreationSettings init_Guillotine_S(int difficulty, float freq, bool secondary, bool openAtPlayer);
AISetup& init_Guillotine(LevelObjectBase& object, const AICreationSettings& settings);

AICreationSettings init_Bounce_S(int difficulty, bool vertOrHoriz, float frequency, float offset);

AICreationSettings init_Spiral_S(int difficulty, float smallestRadius, float biggestRadius);
AISetup& init_Spiral(LevelObjectBase& object, const AICreationSettings& settings);

AISetup& init_OOBB2Tunnel(LevelObjectBase& object, const AICreationSettings& settings);

AICreationSettings init_Rotator_Free_S(int difficulty, float frequency);
AISetup& init_Rotator_Free(LevelObjectBase& object, const AICreationSettings& settings);

// The flip takes 10 m and ends `nearMeters` from the player, closer at higher difficulty.
AICreationSettings init_Rotator_VH_FlipOnce_S(int difficulty, bool imVertHorz, float nearMeters);
AISetup& init_Rotator_VH_FlipOnce(LevelObjectBase& object, const AICreationSettings& settings);

AICreationSettings init_Turret_S(int difficulty);

AISetup& init_PracticeTarget(LevelObjectBase& object, const AICreationSettings& settings);

} // namespace AISetups
