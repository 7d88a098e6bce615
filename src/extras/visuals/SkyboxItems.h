#pragma once

#include "engine/objects/SceneObject.h"

// Optional wireframe scenery for the skybox. The game doesn't use it.
namespace SkyboxItems {
void createSphere();
void createRing();
Ref<SceneObject> createCylinder(); // to be placed by the caller
void createDebugWorldBox();        // outlines the cube within which the scenery wraps around
void createGroundPyramids();       // thirty pyramids that scroll with the ground grid
} // namespace SkyboxItems
