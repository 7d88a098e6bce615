// The loader scenes that lead to the intro. They run at a low frame rate, which leaves the CPU to the loading.
#pragma once

#include "core/runtime/EngBehavior.h"

#include <string>
#include <string_view>

namespace GameLoader {
// The game that the settings scene will set up.
std::string& NextGameNameToLoad();
void Thin_LoadNewGame(std::string_view gameName);
} // namespace GameLoader

// In the first scene: loads the game's own loader scene, or else the common one.
class LoaderThin : public EngBehavior {
	COMPONENT(LoaderThin, EngBehavior)

	std::string nextGameToLoad = "pellucor";
	void OnWake() override;
	void OnStart() override;
};

// In the common loader scene.
class LoaderThin2nd : public EngBehavior {
	COMPONENT(LoaderThin2nd, EngBehavior)

	void OnStart() override;
};

// Keeps its camera alive across the loader scenes, so that something clears the screen until the intro has its own.
class KillLoaderClearCameraAfterSplash : public EngBehavior {
	COMPONENT(KillLoaderClearCameraAfterSplash, EngBehavior)

	void OnWake() override;
	void OnStart() override;
};
