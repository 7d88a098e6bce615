#pragma once

#include "mesh/FastMeshData.h"

// A hundred random loose triangles around the origin, for testing the explosion shader.
FastMeshData CreateExplosionTestMesh();
