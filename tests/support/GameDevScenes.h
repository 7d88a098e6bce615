// The developer scenes, and how to operate them.
#pragma once

#include "engine/objects/SceneObject.h"
#include "support/TestApp.h"

#include <string_view>

namespace DevScenes {
std::vector<std::string> Names(); // of all files in assets/Scenes/Dev, sorted

// Loads "Dev/<name>", announces the error lines that its tools log on purpose, and runs its first frames.
void Open(TestApp& app, std::string_view name);
SceneObject& Find(std::string_view object); // throws if the scene has none of that name
void Tap(TestApp& app, std::string_view button);
void Drag(TestApp& app, Vec2 from, Vec2 to); // and keeps the finger down
} // namespace DevScenes
