#include "support/GameDataFolder.h"

#include "engine/base/PerApp.h"
#include "persistence/FileIO.h"
#include "persistence/GameRuntimeSetup.h"

#include <fstream>
#include <sstream>

// Prefers a RAM disk, since every save syncs to disk.
static std::filesystem::path FastestParent() {
	const std::filesystem::path memory = "/dev/shm";
	return exists(memory) ? memory : std::filesystem::temp_directory_path();
}

GameDataFolder::GameDataFolder() : TempFolder(FastestParent()) { Restart(); }

GameDataFolder::~GameDataFolder() { DropPerApp(); }

void GameDataFolder::Restart() {
	DropPerApp();
	FileIO::SetDataFolder(path.string());
	GameRuntimeSetup::Get().isInitialized = true;
}

std::string ReadFile(const std::filesystem::path& path) {
	std::ostringstream contents;
	contents << std::ifstream(path, std::ios::binary).rdbuf();
	return contents.str();
}

void WriteFile(const std::filesystem::path& path, std::string_view contents) {
	std::filesystem::create_directories(path.parent_path());
	std::ofstream(path, std::ios::binary) << contents;
}

void MarkAsOld(const std::filesystem::path& path) { permissions(path, std::filesystem::perms::owner_read); }

bool IsNew(const std::filesystem::path& path) {
	return status(path).permissions() != std::filesystem::perms::owner_read;
}
