#include "game/startup/GameSetupAndStart.h"

#include "audio/AudioManager.h"
#include "core/containers/Strings.h"
#include "core/helpers/SceneObjects.h"
#include "core/helpers/ZELEng.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/objects/Describe.h"
#include "game/startup/Loaders.h"
#include "persistence/GameStaticSettings.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/FileIO_Licenses.h"
#include "persistence/services/SocialAPI.h"

#include <algorithm>

DESCRIBE(GameSetupAndStart, (), ())
DESCRIBE(GameTitleStart, (), ())

void GameSetupAndStart::SetupGame(const std::string& name) {
	const std::vector<GameStaticSettings*> games = Owner().AllBelow<GameStaticSettings>();
	auto game = std::ranges::find(games, name, [](auto* one) { return one->Owner().name; });
	if (game == games.end())
		game = std::ranges::find_if(games, [&](auto* one) { return IsSameIgnoringCase(one->Owner().name, name); });
	if (game != games.end()) (*game)->Setup();
}

void GameSetupAndStart::OnWake() {
	if (!GameRuntimeSetup::IsGameInitialized()) SetupGame(GameLoader::NextGameNameToLoad());
	SocialAPI::DoFinalLoginToAll();
	GameLoader::NextGameNameToLoad().clear();
}

void GameSetupAndStart::OnStart() {
	ScreenResizer::UpdateScreenResizing();
	DestroyChildren(Owner());
	if (!ZELEng::TryLoadScene("Main_Panels_" + GameRuntimeSetup::currentGameName(), true))
		ZELEng::LoadScene("Main_Panels", true);
	// Last: the game goes on without them, should they be missing.
	if (!AudioManager::IsInitialized()) ZELEng::Inst("Prefabs/CommonManagers");
}

void GameTitleStart::OnStart() {
	Tick::InitNewApp();
	if (!GameRuntimeSetup::IsGameInitialized()) return;
	PlayerManager::Init();
	FileIO_Licenses::initLicenses();
}
