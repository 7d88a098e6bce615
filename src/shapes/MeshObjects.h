#pragma once

#include <string_view>

#include "engine/objects/SceneObject.h"

class FastMeshData;

// An object with a mesh that nobody sees yet: a master to make copies of. The mesh is drawn while its bounds, this far
// round the object, are in sight.
Ref<SceneObject> NewHiddenMeshObject(std::string_view name, const FastMeshData& mesh, float reach, SceneObject* parent);
