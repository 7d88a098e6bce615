#include "persistence/GameRuntimeSetup.h"

#include "engine/base/PerApp.h"

namespace GameRuntimeSetup {
Settings& Get() { return PerApp<Settings>(); }

void Battery_UserMode() {}
void Battery_SaveMode() {}
void Battery_DrainMode() {}
}
