#pragma once

#include "mesh/EngMesh.h"

namespace Bake_AnisotropicMesh {
// Puts a copy of the mesh on `object`, with flat normals, tangents and UVs scaled by face area, for anisotropic
// shading.
void InitNow(const Mesh& original, const Ref<SceneObject>& object, float uvAreaScale, EngMesh& outEngMesh);
} // namespace Bake_AnisotropicMesh
