#include "extras/persistence/KeshCloudManager.h"

#include "core/containers/Strings.h"
#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "persistence/GameRuntimeSetup.h"

#include <array>
#include <utility>

namespace {
constexpr std::array<const char*, 3> saveGamesNames{"cloudSave1.dat", "cloudSave2.dat", "cloudSave3.dat"};

struct Cloud {
	bool isProcessing = false;
	iCloudFileSaved* listener = nullptr;
};
Cloud& State() { return PerApp<Cloud>(); }
} // namespace

namespace KeshCloudManager {
std::string getCloudFileName(int entryIndex) {
	const std::string game = GameRuntimeSetup::IsGameInitialized() ? GameRuntimeSetup::currentGameName() : "Game";
	return STR::Fast(game, "_", saveGamesNames.at(size_t(entryIndex)));
}

bool SaveBytes(int, std::span<const uint8_t>) {
	if (State().isProcessing) Log::Error("Cloud is still processing ( SaveBytes )");
	return !std::exchange(State().isProcessing, true);
}

bool LoadBytes(int) { return !std::exchange(State().isProcessing, true); }

void SetListener(iCloudFileSaved* listener) { State().listener = listener; }

void onDataSaved(bool success) {
	State().isProcessing = false;
	if (State().listener) State().listener->OnDataSaved(success);
}

void onDataLoaded(bool success, std::span<const uint8_t> bytes) {
	State().isProcessing = false;
	if (State().listener) State().listener->OnDataLoaded(success, bytes);
}
} // namespace KeshCloudManager
