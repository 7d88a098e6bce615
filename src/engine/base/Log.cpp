#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>
#include <unordered_set>
#include <utility>

namespace Log {
static Listener listener_;
static std::recursive_mutex lock_; // worker threads log too, and so may a listener

// An error in one frame usually repeats in the next, and 60 copies a second would bury the first.
static bool IsNew(const std::string& line) {
	static auto& seen = *new std::unordered_set<std::string>; // never destroyed, since exit handlers log too
	return seen.insert(line).second;
}

static void Write(Level level, std::string_view text, std::string_view about) {
	std::string line(text);
	if (!about.empty()) line.append(" [").append(about).append("]");
	const std::lock_guard guard(lock_);
	if (const Listener listener = listener_) return listener(level, line); // a copy, since it may set the next one
	if (level == Level::Error && !IsNew(line)) return;
	static constexpr const char* MARKS[] = {"", "warning: ", "error: "};
	std::fprintf(stderr, "%s%s\n", MARKS[int(level)], line.c_str());
}

void Info(std::string_view text, std::string_view about) { Write(Level::Info, text, about); }
void Warning(std::string_view text, std::string_view about) { Write(Level::Warning, text, about); }
void Error(std::string_view text, std::string_view about) { Write(Level::Error, text, about); }
Listener Listen(Listener listener) {
	const std::lock_guard guard(lock_);
	return std::exchange(listener_, std::move(listener));
}
} // namespace Log
