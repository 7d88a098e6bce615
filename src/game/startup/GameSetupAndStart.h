#pragma once

#include "core/runtime/KeshBehavior.h"

// Sets up the game that was chosen, from the settings that its children carry, and opens its main panels.
class GameSetupAndStart : public KeshBehavior {
	COMPONENT(GameSetupAndStart, KeshBehavior)

	void OnWake() override;
	void OnStart() override;
	void SetupGame(const std::string& name);
};

// In each scene that comes after: starts the app's clock, loads the players, and leaves them the licence texts.
class GameTitleStart : public KeshBehavior {
	COMPONENT(GameTitleStart, KeshBehavior)

	void OnStart() override;
};
