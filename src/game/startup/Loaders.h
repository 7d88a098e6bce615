// The first scenes: short stops on the way to the intro, at a low frame rate so that loading gets the time.
#pragma once

#include "core/runtime/EngBehavior.h"

#include <string>
#include <string_view>

namespace GameLoader {
// The game that the settings scene will set up.
std::string& NextGameNameToLoad();
void Thin_LoadNewGame(std::string_view gameName);
}

// In the first scene: goes on to the loader of the game, if it has one of its own.
class LoaderThin : public EngBehavior {
	COMPONENT(LoaderThin, EngBehavior)

	std::string nextGameToLoad = "pellucor";
	void OnWake() override;
	void OnStart() override;
};

// In the loader of games that have none of their own.
class LoaderThin2nd : public EngBehavior {
	COMPONENT(LoaderThin2nd, EngBehavior)

	void OnStart() override;
};

// In the loader of that game, which has no intro.
class LoaderThin_Tarnwick : public EngBehavior {
	COMPONENT(LoaderThin_Tarnwick, EngBehavior)

	void OnStart() override;
};

// Keeps the camera that clears the screen between the first scenes, until the picture of the system is gone.
class KillLoaderClearCameraAfterSplash : public EngBehavior {
	COMPONENT(KillLoaderClearCameraAfterSplash, EngBehavior)

	void OnWake() override;
	void OnStart() override;
};
