// One line per message, written to stderr. `about` names the object that the message concerns.
#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Log {
enum class Level { Info, Warning, Error };

void Info(std::string_view text, std::string_view about = {});
void Warning(std::string_view text, std::string_view about = {});
void Error(std::string_view text, std::string_view about = {});

// Redirects all lines to `listener`; an empty listener restores stderr. Returns the previous listener.
using Listener = std::function<void(Level, const std::string& line)>;
Listener Listen(Listener listener);
} // namespace Log
