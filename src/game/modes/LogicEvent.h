// Named events of a game mode, such as "bossKilled". Patterns register them and enemies finish them.
#pragma once

#include <functional>
#include <string>

enum class LogicEventState { Created, EventFinished };
using LogicEventCallback = std::function<void(const std::string& eventID, LogicEventState state)>;
