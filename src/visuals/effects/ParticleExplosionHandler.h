#pragma once

#include "engine/objects/SceneObject.h"

// Explosions in which a mesh breaks into its triangles. The shader moves the pieces; this only advances their time.
namespace ParticleExplosionHandler {
// `originalToClone` is a ClonedMeshInfo's refExplosionGO. `historyTransform` is the mesh's world matrix at the time of
// the hit, and `hitPos` is in its local space.
void CreateExplosion(const Ref<SceneObject>& originalToClone, const Mat4& historyTransform, Vec3 hitPos);
void DoUpdateTick(float tick);
void Realign2World(Vec3 offset);
} // namespace ParticleExplosionHandler
