#pragma once

#include "engine/objects/SceneObject.h"

// Builds the objects of an authored file, asleep: one for each unindented line. Empty if the file is missing. Errors
// are logged with file and line, and the rest is still built.
std::vector<Ref<SceneObject>> BuildObjects(std::string_view path);

// Whether the file exists.
bool CanBuild(std::string_view path);
