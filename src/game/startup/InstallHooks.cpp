/*
 * Hands the core code a table of callbacks into the game's modules. The constructor of a static
 * object does this during static initialization, so no other code has to call it.
 */
#include "audio/AudioManager.h"
#include "core/runtime/GameHooks.h"
#include "engine/objects/SceneObject.h"
#include "game/flow/GameManager.h"
#include "input/KeshTouchModule.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/services/ADsManager.h"

static void CreateSharedObjects() {
	GameRuntimeSetup::clearCamera();
	AudioManager::audioListener();
}

static const GameHooks::Installer installer({
	.isGameInitialized = [] { return GameRuntimeSetup::IsGameInitialized(); },
	.isGameRunningOrStarting = &GameManager::IsGameRunningOrStarting,
	.isAdShowing = &ADsManager::IsADsCurrentlyShowing,
	.addInputModule = [](SceneObject& eventSystem) { eventSystem.Add<KeshTouchModule>(); },
	.createSharedObjects = &CreateSharedObjects,
});
