#pragma once

#include "engine/objects/SceneObject.h"

// Builds what an authored object file describes, asleep; one object for each line that stands at the left edge.
// None when there is no such file. Mistakes are logged with file and line, and the rest is built.
std::vector<Ref<SceneObject>> BuildObjects(std::string_view path);

// Whether there is such a file.
bool CanBuild(std::string_view path);
