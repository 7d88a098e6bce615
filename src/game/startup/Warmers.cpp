/*
 * Runs the warm-up work of the intro's general steps. A started step opens one gate and leaves the
 * rest to the routine Run(), which calls the subclass's Work(), opens the other gate and calls
 * WorkAfterGate() last. Warmer_Sensors does its work directly in OnStart() and uses neither gate.
 */
#include "game/startup/Warmers.h"

#include "core/runtime/InternetTime.h"
#include "engine/objects/Describe.h"
#include "engine/render/Graphics.h"
#include "game/startup/FontWarmer.h"
#include "game/startup/Loaders.h"
#include "game/startup/LogoController.h"
#include "input/SensorManager.h"
#include "persistence/GameStaticSettings.h"
#include "persistence/services/ADsManager.h"

DESCRIBE(Warmer, (useCORoutine2), ())
DESCRIBE(Warmer_GameSettings, (prefabGameSettings, warmupADsHere), ())
DESCRIBE(Warmer_ShaderVariants, (shaderCollectionsToWarmup), ())
DESCRIBE(Warmer_FontAtlas, (), ())
DESCRIBE(Warmer_Sensors, (warmupSensors, warmupInternetTime, nistTimeServers), ())
DESCRIBE(Warmer_Sprites, (), ())

void Warmer::OnStart() {
	LogoController::CanStartLoadingNextLevel() = true;
	StartRoutine(*this, Run());
}

Routine Warmer::Run() {
	if (useCORoutine2) co_await NextFrame();
	Work();
	LogoController::CanAndroidLoadNextLevel() = true;
	WorkAfterGate();
}

void Warmer_GameSettings::OnStart() {
	// Both gates must open even without a chosen game: Run() isn't started then, so the two lines
	// below do it.
	if (!GameLoader::NextGameNameToLoad().empty()) {
		Warmer::OnStart();
		return;
	}
	LogoController::CanStartLoadingNextLevel() = true;
	LogoController::CanAndroidLoadNextLevel() = true;
	Destroy(Owner());
}

void Warmer_GameSettings::Work() {
	const Ref<SceneObject> games = Instantiate(*prefabGameSettings, &Owner());
	// A name that matches no game sets nothing up, but Run() still opens its gate afterwards.
	if (GameStaticSettings* game = GameStaticSettings::FindIgnoringCase(*games, GameLoader::NextGameNameToLoad()))
		game->Setup();
}

void Warmer_GameSettings::WorkAfterGate() {
	if (warmupADsHere) ADsManager::TryInitADs();
}

void Warmer_ShaderVariants::Work() {
	if (!Graphics::Running()) return;
	for (const std::string& program : shaderCollectionsToWarmup) Graphics::Running()->CompileShaders(program);
}

void Warmer_FontAtlas::Work() { FontWarmer::Spawn(); }

void Warmer_Sensors::OnStart() {
	if (warmupSensors) SensorManager::Init();
	// Set first, so that Warmup() finds the servers in the configuration.
	InternetTime::Config().nistTimeServers = nistTimeServers;
	if (warmupInternetTime) InternetTime::Warmup();
}
