#pragma once

#include <cstdlib>
#include <filesystem>

// The top of the build tree whose game is tested: the test's own, or the absolute path in $PELLUCOR_BUILD.
inline std::filesystem::path BuildFolder() {
	if (const char* other = std::getenv("PELLUCOR_BUILD")) return other;
	return std::filesystem::canonical("/proc/self/exe").parent_path().parent_path();
}
