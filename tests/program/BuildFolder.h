#pragma once

#include <filesystem>

// The top of the build tree that this test belongs to. The game's executable lies there.
inline std::filesystem::path BuildFolder() {
	return std::filesystem::canonical("/proc/self/exe").parent_path().parent_path();
}
