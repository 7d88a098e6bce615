// A temporary data folder and fresh static state, for tests of saving and loading.
#pragma once

#include <filesystem>
#include <string>

class GameDataFolder {
public:
	GameDataFolder();
	~GameDataFolder();
	GameDataFolder(const GameDataFolder&) = delete;

	// Drops all state but the files, like a restart.
	void Restart();

	std::filesystem::path path;
	std::filesystem::path SaveFile(const std::string& name) const { return path / "GameData" / (name + ".savegame"); }
};

std::string ReadFile(const std::filesystem::path& path);
void WriteFile(const std::filesystem::path& path, std::string_view contents);
