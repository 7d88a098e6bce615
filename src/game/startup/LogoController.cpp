#include "game/startup/LogoController.h"

#include "engine/objects/Describe.h"
#include "engine/resources/Scenes.h"
#include "persistence/GameRuntimeSetup.h"

DESCRIBE(LogoController, (), ())

void LogoController::OnStart() {
	GameRuntimeSetup::Battery_SaveMode();
	Scenes::Load("Game_Settings_Init", false);
}
