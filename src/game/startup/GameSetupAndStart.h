#pragma once

#include "core/runtime/KeshBehavior.h"

// Sets up the chosen game from the settings on its children, unless the warm-up already has, and loads its main panels.
class GameSetupAndStart : public KeshBehavior {
	COMPONENT(GameSetupAndStart, KeshBehavior)

	void OnWake() override;
	void OnStart() override;
	void SetupGame(const std::string& name);
};

// In every scene that follows: starts the app's clock, warms the font up and loads the players.
class GameTitleStart : public KeshBehavior {
	COMPONENT(GameTitleStart, KeshBehavior)

	void OnStart() override;
};
