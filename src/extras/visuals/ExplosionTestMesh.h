#pragma once

#include "engine/objects/SceneObject.h"

// A hidden master of a hundred random loose triangles around the origin. Hand it to
// ParticleExplosionHandler::CreateExplosion to try out the explosion shader.
Ref<SceneObject> CreateExplosionTestMaster();
