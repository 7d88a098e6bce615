// Global settings of the running game: its name, cameras, frame rates and a few constants. GameStaticSettings fills
// them at start-up.
#pragma once

#include "engine/base/Math.h"

#include <string>

class Camera;
template<class T> class Ref;

namespace GameRuntimeSetup {
enum class FirstGameLoadLevelMode { Load, LoadAdditive, LoadAsync, LoadAsyncAdditive };

// Names of save files.
constexpr const char* gameConfigFilename = "eaheerg";
constexpr const char* playersConfigFilename = "iwnegs";
constexpr const char* playerPersistentPart1 = "sffw";

constexpr float globalFadeInOutSpeed = 5;    // of pages and faders, per second
constexpr float globalMusicFadeSeconds = 2;  // for the fade-out, and again for the fade-in
constexpr float globalMusicMaxVolume = 0.7f; // with the volume setting at 1

struct Settings {
	bool isInitialized = false;
	std::string currentGameName; // also the folder of the game's assets
	FirstGameLoadLevelMode firstLevelLoadMode = FirstGameLoadLevelMode::Load;
	int maxPlayersLocal = 1, maxPlayersTotal = 1;
	bool arcadeGameIgnorePlayers = true; // each viewport creates its own player record
};
Settings& Get();
inline bool IsGameInitialized() { return Get().isInitialized; }
inline const std::string& currentGameName() { return Get().currentGameName; }

// Set the frame rate: by the player's battery setting, to the lowest, to the highest.
void Battery_UserMode();
void Battery_SaveMode();
void Battery_DrainMode();

const Ref<Camera>& gameCamera(); // the first viewport's; null until that exists
void SetGameCamera(const Ref<Camera>& camera);
const Ref<Camera>& guiCamera();
void SetGuiCamera(const Ref<Camera>& camera);
const Ref<Camera>& clearCamera(); // disabled; it only clears on demand
void SetClearColor(Color color);
} // namespace GameRuntimeSetup
