/*
 * Turns the game name left by the loaders into a set-up game, then loads the panels scene that
 * belongs to it, or else the common one. The settings live on child objects, so they are looked up
 * on waking, before OnStart destroys the children.
 */
#include "game/startup/GameSetupAndStart.h"

#include "audio/AudioManager.h"
#include "core/helpers/SceneObjects.h"
#include "core/helpers/ZELEng.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"
#include "game/startup/FontWarmer.h"
#include "game/startup/Loaders.h"
#include "persistence/GameStaticSettings.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/SocialAPI.h"

DESCRIBE(GameSetupAndStart, (), ())
DESCRIBE(GameTitleStart, (), ())

void GameSetupAndStart::SetupGame(const std::string& name) {
	// An exact match wins; otherwise "pellucor" also finds settings named "Pellucor". With no
	// match nothing is set up.
	GameStaticSettings* game = GameStaticSettings::Find(Owner(), name);
	if (!game) game = GameStaticSettings::FindIgnoringCase(Owner(), name);
	if (game) game->Setup();
}

void GameSetupAndStart::OnWake() {
	if (!GameRuntimeSetup::IsGameInitialized()) SetupGame(GameLoader::NextGameNameToLoad());
	SocialAPI::DoFinalLoginToAll();
	// Cleared last, since SetupGame reads this same string by reference.
	GameLoader::NextGameNameToLoad().clear();
}

void GameSetupAndStart::OnStart() {
	ScreenResizer::UpdateScreenResizing();
	DestroyChildren(Owner());
	if (!ZELEng::TryLoadScene("Main_Panels_" + GameRuntimeSetup::currentGameName(), true))
		ZELEng::LoadScene("Main_Panels", true);
	// Last, so that the panels still load if this throws.
	if (!AudioManager::IsInitialized()) ZELEng::Inst("Prefabs/CommonManagers");
}

void GameTitleStart::OnStart() {
	Tick::InitNewApp();
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	FontWarmer::Spawn();
	PlayerManager::Init();
}
