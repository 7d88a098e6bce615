#pragma once

#include <string_view>

#include "engine/objects/SceneObject.h"

class FastMeshData;

// A scene object with a disabled renderer, to be used as a master for clones. Its culling bounds extend `reach` from
// the origin on every axis.
Ref<SceneObject> NewHiddenMeshObject(std::string_view name, const FastMeshData& mesh, float reach, SceneObject* parent);
