#pragma once

#include "mesh/EngMesh.h"

namespace MeshTools {
// Draws a copy of the mesh with flat faces and with textures that are as large as each face, for surfaces that shine
// along one direction. Nothing in the game asks for it yet.
void BakeAnisotropicMesh(const Mesh& original, const Ref<SceneObject>& object, float uvAreaScale, EngMesh& outEngMesh);
}
