#pragma once

#include "engine/objects/SceneObject.h"

// Bodies that burst into their triangles. The shader lets the pieces fly; here they only get their time.
namespace ParticleExplosionHandler {
// `originalToClone` is a ClonedMeshInfo's refExplosionGO; the hit is in the space of the body, which was at that place.
void CreateExplosion(const Ref<SceneObject>& originalToClone, const Mat4& historyTransform, Vec3 hitPos);
void DoUpdateTick(float tick);
void Realign2World(Vec3 offset);
}
