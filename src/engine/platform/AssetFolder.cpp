#include "engine/platform/AssetFolder.h"

#include <filesystem>

std::string FindAssetFolder() {
	namespace fs = std::filesystem;
	// The build links "assets" into its top folder, which holds the game; tests and benchmarks lie one level below.
	constexpr const char* CANDIDATES[] = {"../share/pellucor/assets", "assets", "../assets"};
	std::error_code error;
	const fs::path programFolder = fs::read_symlink("/proc/self/exe", error).parent_path();
	for (const char* candidate : CANDIDATES) {
		const fs::path folder = fs::canonical(programFolder / candidate, error);
		if (!error) return folder;
	}
	return (programFolder / CANDIDATES[0]).lexically_normal();
}
