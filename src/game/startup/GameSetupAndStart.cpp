#include "game/startup/GameSetupAndStart.h"

#include "core/runtime/AudioManager.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/base/Log.h"
#include "engine/objects/Describe.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Scenes.h"
#include "game/startup/Loaders.h"
#include "persistence/GameStaticSettings.h"
#include "persistence/PlayerManager.h"
#include "persistence/services/SocialAPI.h"

#include <algorithm>
#include <cctype>

DESCRIBE(GameSetupAndStart, (), ())
DESCRIBE(GameTitleStart, (), ())

static bool IsSameIgnoringCase(const std::string& a, const std::string& b) {
	return std::ranges::equal(a, b,
							  [](unsigned char x, unsigned char y) { return std::tolower(x) == std::tolower(y); });
}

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
	if (!AudioManager::IsInitialized())
		if (const Ref<SceneObject> managers = Load<SceneObject>("Prefabs/CommonManagers"); Alive(managers))
			Instantiate(*managers);
	ScreenResizer::UpdateScreenResizing();
	const std::vector<Ref<SceneObject>> games(Owner().Children().begin(), Owner().Children().end());
	for (const Ref<SceneObject>& game : games) Destroy(*game);
	const std::string own = "Main_Panels_" + GameRuntimeSetup::currentGameName();
	Scenes::Load(Scenes::CanLoad(own) ? own : "Main_Panels", true);
}

void GameTitleStart::OnStart() {
	Tick::InitNewApp();
	PlayerManager::Init();
}
