/*
 * Leads from the first scene to the intro. LoaderThin stores the game's name per app, where it
 * outlasts the scene change; LoaderThin2nd picks it up and passes it on to the string that the
 * settings scene reads. Thin_LoadNewGame then opens the logo scene, or goes straight to the
 * settings scene for the one game without an intro.
 */
#include "game/startup/Loaders.h"

#include "core/helpers/ZELEng.h"
#include "core/runtime/ScreenResizer.h"
#include "engine/base/PerApp.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Schedule.h"
#include "engine/objects/Describe.h"

DESCRIBE(LoaderThin, (nextGameToLoad), ())
DESCRIBE(LoaderThin2nd, (), ())
DESCRIBE(KillLoaderClearCameraAfterSplash, (), ())

namespace {
constexpr int INITIAL_FPS = 4;
constexpr int FRAMES_AFTER_SPLASH = 3;
constexpr const char* GAME_WITHOUT_INTRO = "Tarnwick";

struct GameChoice {
	std::string handedToLoader, handedToSettings;
};
} // namespace

std::string& GameLoader::NextGameNameToLoad() { return PerApp<GameChoice>().handedToSettings; }

void GameLoader::Thin_LoadNewGame(std::string_view gameName) {
	NextGameNameToLoad() = gameName;
	ZELEng::LoadScene(gameName == GAME_WITHOUT_INTRO ? "Game_Settings_Init" : "CompanyLogo", false);
}

void LoaderThin::OnWake() {
	Clock::SetVSync(0);
	Clock::SetTargetRate(INITIAL_FPS);
}

void LoaderThin::OnStart() {
	ScreenResizer::ScreenLit(true);
	PerApp<GameChoice>().handedToLoader = nextGameToLoad;
	// For "pellucor" this tries Loader_Thin_pellucor first.
	if (!ZELEng::TryLoadScene("Loader_Thin_" + nextGameToLoad, false)) ZELEng::LoadScene("Loader_Thin2nd", false);
}

void LoaderThin2nd::OnStart() {
	ScreenResizer::UpdateScreenResizing();
	GameLoader::Thin_LoadNewGame(PerApp<GameChoice>().handedToLoader);
}

void KillLoaderClearCameraAfterSplash::OnWake() { Owner().SetPersistent(); }

void KillLoaderClearCameraAfterSplash::OnStart() {
	// Holds a Ref rather than this, because the object may be gone before the three frames are
	// over.
	AfterFrames(FRAMES_AFTER_SPLASH, [camera = Ref<SceneObject>(&Owner())] {
		if (Alive(camera)) Destroy(*camera);
	});
}
