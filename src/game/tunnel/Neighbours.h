#pragma once

// Who else holds places in the world. Those that aren't built yet do nothing.

#include "engine/base/Math.h"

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

#if __has_include("ui/screens/hud/HUDController.h")
#include "ui/screens/hud/HUDController.h"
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
