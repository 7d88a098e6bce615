#pragma once

// What the tunnel calls of others. Those that aren't built yet do nothing.

#include "engine/base/Math.h"

#if __has_include("core/runtime/Tick.h")
#include "core/runtime/Tick.h"
#else
#include "engine/frame/Clock.h"
namespace Tick {
inline double dDeltaTunnelTick() { return Clock::Delta(); }
}
#endif

#if __has_include("game/tunnel/RimGroup.h")
#include "game/tunnel/RenderManager.h"
#include "game/tunnel/RimGroup.h"
#include "game/tunnel/VisualSetup.h"
#else
#include "core/containers/Recyclable.h"
class BitSetup;
class Lerper;
class SceneObject;
struct VisualSetup : Pooled<VisualSetup> {
	float CalcBrightness() const { return 0; }
	void recycle() {}
};
struct RimGroupTransform {
	static RimGroupTransform& GetRimGroup(SceneObject&) { return PerApp<RimGroupTransform>(); }
	static void ReleaseRimGroup(RimGroupTransform&) {}
	void SetupNewGroup(BitSetup&) {}
	bool CheckVisibilities() { return false; }
	void HideMeshes() {}
	void Clean() {}
	void RenderAllInGroup_T(const Lerper&, bool) {}
};
namespace RenderManager {
inline void DoUploadsNow() {}
}
#endif

#if __has_include("visuals/SkyboxCreator.h")
#include "visuals/SkyboxCreator.h"
#else
namespace SkyboxCreator {
inline float SkyboxDistance() { return 800; }
inline void SetSkyboxBrightness(float) {}
inline void ReAlignSkybox(Vec3) {}
}
#endif

#if __has_include("game/level/LevelCreator.h")
#include "game/level/LevelCreator.h"
#else
namespace LevelCreator {
inline void WorldUpdateTickAllCreators(float) {}
}
#endif

#if __has_include("game/level/LevelObjectBase.h")
#include "game/level/LevelObjectBase.h"
#else
namespace LevelObjectBase {
inline void ReAlignAll2World(Vec3) {}
}
#endif

#if __has_include("game/flow/Projectiles.h")
#include "game/flow/Projectiles.h"
#else
namespace Projectiles {
inline void ReAlign2WorldOrigo(Vec3) {}
}
#endif

#if __has_include("ui/screens/HUDController.h")
#include "ui/screens/HUDController.h"
#else
namespace HUDController {
inline void Realign2World(Vec3) {}
}
#endif

#if __has_include("visuals/VolumeLaser.h")
#include "visuals/VolumeLaser.h"
#else
namespace VolumeLaser {
inline void Realign2World(Vec3) {}
}
#endif

#if __has_include("visuals/ParticleExplosionHandler.h")
#include "visuals/ParticleExplosionHandler.h"
#else
namespace ParticleExplosionHandler {
inline void Realign2World(Vec3) {}
}
#endif
