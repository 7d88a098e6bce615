// A data folder of its own for a test of saved things, and a fresh program state with it.
#pragma once

#include <filesystem>
#include <string>

class GameDataFolder {
public:
	GameDataFolder();
	~GameDataFolder();
	GameDataFolder(const GameDataFolder&) = delete;

	// Forgets everything but the files, as the next start does.
	void Restart();

	std::filesystem::path path;
	std::filesystem::path SaveFile(const std::string& name) const { return path / "GameData" / (name + ".savegame"); }
};

std::string ReadFile(const std::filesystem::path& path);
void WriteFile(const std::filesystem::path& path, std::string_view contents);
