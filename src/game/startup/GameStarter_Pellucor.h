#pragma once

#include "game/startup/GameStarter.h"

// The game's starter: also places the camera of the first viewport. The flight is seen through the player's rig, which
// has a camera of its own.
class GameStarter_Pellucor : public GameStarter {
	COMPONENT(GameStarter_Pellucor, GameStarter)

protected:
	void OnWake() override;
};
