// What the whole program knows of the game that it runs: its name, frame rates, fonts, cameras and a few constants.
// Filled once by GameStaticSettings.
#pragma once

#include <string>

enum class FontSizeCode { Ignore = 0, Small = 1, Medium = 2, Big = 3, Large = 4, End = 4 };

namespace GameRuntimeSetup {
enum class FirstGameLoadLevelMode { Load, LoadAdditive, LoadAsync, LoadAsyncAdditive };

// Names of save files.
constexpr const char *gameConfigFilename = "eaheerg", *playersConfigFilename = "iwnegs", *playerPersistentPart1 = "sffw";
constexpr const char* controllerConfigPath = "controllers/";

constexpr float globalFadeInOutSpeed = 5;    // of pages and faders, a second
constexpr float globalMusicFadeSeconds = 2;  // for each half of a change of music
constexpr float globalMusicMaxVolume = 0.7f; // at full setting

struct Settings {
	bool isInitialized = false;
	std::string currentGameName; // also the first part of the paths of the game's assets
	FirstGameLoadLevelMode firstLevelLoadMode = FirstGameLoadLevelMode::Load;
	int maxPlayersLocal = 1, maxPlayersTotal = 1;
	bool hasOnlineGaming = false, arcadeGameIgnorePlayers = true;
	bool useNativeInput = false, useNativeAudio = false;
	float deviceUnknownFontMultiplier = 1;
	int gameCameraCullingMask = 1;
};
Settings& Get();
inline bool IsGameInitialized() { return Get().isInitialized; }
inline const std::string& currentGameName() { return Get().currentGameName; }

// Frame rates: what the player's battery setting allows, the slowest, the fastest.
void Battery_UserMode();
void Battery_SaveMode();
void Battery_DrainMode();
}
