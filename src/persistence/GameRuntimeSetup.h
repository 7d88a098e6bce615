// What the whole program knows of the game that it runs: its name, cameras, frame rates and a few constants. Filled
// once by GameStaticSettings.
#pragma once

#include "engine/base/Math.h"

#include <string>

class Camera;
template<class T> class Ref;

namespace GameRuntimeSetup {
enum class FirstGameLoadLevelMode { Load, LoadAdditive, LoadAsync, LoadAsyncAdditive };

// Names of save files.
constexpr const char *gameConfigFilename = "eaheerg", *playersConfigFilename = "iwnegs",
					 *playerPersistentPart1 = "sffw";

constexpr float globalFadeInOutSpeed = 5;    // of pages and faders, a second
constexpr float globalMusicFadeSeconds = 2;  // for each half of a change of music
constexpr float globalMusicMaxVolume = 0.7f; // at full setting

struct Settings {
	bool isInitialized = false;
	std::string currentGameName; // also the first part of the paths of the game's assets
	FirstGameLoadLevelMode firstLevelLoadMode = FirstGameLoadLevelMode::Load;
	int maxPlayersLocal = 1, maxPlayersTotal = 1;
	bool arcadeGameIgnorePlayers = true; // viewports make players of their own
};
Settings& Get();
inline bool IsGameInitialized() { return Get().isInitialized; }
inline const std::string& currentGameName() { return Get().currentGameName; }

// Frame rates: what the player's battery setting allows, the slowest, the fastest.
void Battery_UserMode();
void Battery_SaveMode();
void Battery_DrainMode();

const Ref<Camera>& gameCamera(); // that of the first viewport; none before it is there
void SetGameCamera(const Ref<Camera>& camera);
const Ref<Camera>& guiCamera();
void SetGuiCamera(const Ref<Camera>& camera);
const Ref<Camera>& clearCamera(); // disabled: draws nothing, but clears on demand
void SetClearColor(Color color);
}
