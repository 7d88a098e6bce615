#pragma once

#include "core/runtime/Singleton.h"
#include "engine/base/Math.h"

#include <string_view>
#include <vector>

class HUDItem;
class LevelObjectBase;

// Draws the HUD's 3D icons: crosshairs, target and lock markers, enemies' charge timers and the particle beam's dots.
// They sit on a plane in front of the view camera and stay upright while it rolls. The game requests every icon again
// each frame; one that wasn't requested goes back to its pool in UpdateAllHUDIcons.
class HUDController : public Singleton<HUDController> {
	COMPONENT(HUDController, SingletonComponent)
public:
	using Targets = std::vector<LevelObjectBase*>; // results share one buffer: valid until the next query

	static void UpdateAllHUDIcons(float gameTick, float guiTick); // once per frame, after all requests

	// --- Crosshairs. Positions go in local to the HUD root and come back in viewport coordinates.
	static void UpdateCrosshair(Vec3 fastTargetVPos, Vec3 noseTargetVPos);
	static Vec3 GetDirectCrosshairVPos(); // still root-local when no direct-aiming weapon is carried
	static Vec3 GetNoseCrosshairVPos();

	// --- Targets in the line of sight
	static void IamTargetable(LevelObjectBase& item);
	static const Targets& GetActiveTargets_Refs();

	// --- Missile locks
	static void IamLockedTarget(LevelObjectBase& item);
	static int LockedCount();
	static const Targets& GetAllLockedTargets_Refs();
	static void RemoveLockFromTarget(LevelObjectBase& item);
	static void ClearAllLocksAfterShot();

	// --- An enemy weapon that is charging; `lerp` runs from 0 to 1
	static void IamPoweringUp(LevelObjectBase& item, Vec3 wpos, float lerp);

	// --- Particle beam: remove the dots, then set each beam, every frame
	static void SetParticleBeam(int index, Vec3 start, Vec3 end);
	static void RemoveParticleBeam();

	static void FreeAllHUDItemsForThisObject(LevelObjectBase& item);
	static void FreeAllHUDItemsForReference(std::string_view type);
	static void Realign2World(Vec3 offset);
	static void Reset4NewGame();
	static void Reset4GameOver();

	// Art mode shows no icons. Both resets clear the flag.
	static bool HackZenModeEnabled();
	static void SetHackZenModeEnabled(bool enabled);

	static void SetNewRootLocation(SceneObject& root);
	static float DistanceToHUDLayer();

	void initSingleton() override;

	float HUD_Z = 2.15f; // distance from the view camera at which the HUD aligners place their objects
};

// Marks the object below the view camera that holds the icons. Its local z is the distance of the icon plane.
class HUDControlRoot : public EngBehavior {
	COMPONENT(HUDControlRoot, EngBehavior)
	void OnWake() override;
};
