#pragma once

#include "mesh/FastMeshData.h"

// A hundred loose triangles round the origin, for trying out how the pieces of a burst fly. Nothing in the game asks
// for them.
FastMeshData CreateExplosionTestMesh();
