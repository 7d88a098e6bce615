#include "extras/core/LoaderThin_Tarnwick.h"

#include "engine/objects/Describe.h"
#include "game/startup/Loaders.h"

DESCRIBE(LoaderThin_Tarnwick, (), ())

void LoaderThin_Tarnwick::OnStart() { GameLoader::Thin_LoadNewGame("Tarnwick"); }
