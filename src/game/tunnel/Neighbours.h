#pragma once

// What the tunnel calls of others. Those that aren't built yet do nothing.

#include "core/runtime/Tick.h"
#include "engine/base/Math.h"
#include "game/tunnel/RenderManager.h"
#include "game/tunnel/RimGroup.h"
#include "game/tunnel/VisualSetup.h"
#include "visuals/SkyboxCreator.h"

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
