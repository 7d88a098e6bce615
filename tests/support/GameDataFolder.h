// A temporary data folder and fresh static state, for tests of saving and loading.
#pragma once

#include "support/TempFolder.h"

#include <string>
#include <string_view>

class GameDataFolder : public TempFolder {
public:
	GameDataFolder();
	~GameDataFolder();

	// Drops all state but the files, like a restart.
	void Restart();

	std::filesystem::path SaveFile(const std::string& name) const { return path / "GameData" / (name + ".savegame"); }
};

std::string ReadFile(const std::filesystem::path& path);
void WriteFile(const std::filesystem::path& path, std::string_view contents);

// Whether the game has saved a file since it was marked. Saving replaces the file, and so the permissions that mark it.
void MarkAsOld(const std::filesystem::path& path);
bool IsNew(const std::filesystem::path& path);
