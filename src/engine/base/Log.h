// One line for each message, to the error stream. `about` names the object that the message is about.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Log {
enum class Level { Info, Warning, Error };

void Info(std::string_view text, std::string_view about = {});
void Warning(std::string_view text, std::string_view about = {});
void Error(std::string_view text, std::string_view about = {});

// Hears every line from now on instead of the error stream; an empty one gives it back. Returns the former.
using Listener = std::function<void(Level, const std::string& line)>;
Listener Listen(Listener listener);
}
