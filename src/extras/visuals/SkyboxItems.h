#pragma once

#include "engine/objects/SceneObject.h"

// More bodies for the landscape behind the tunnel, drawn as lines of light. None of them stands in it yet.
namespace SkyboxItems {
void createSphere();
void createRing();
Ref<SceneObject> createCylinder(); // to be placed by the caller
void createDebugWorldBox();        // the cube in which the ground wraps around
void createGroundPyramids();       // thirty on the grid, which move with it
}
