// Ties the game to the engine's frame: once the first KeshBehavior is enabled, the clock and all phases run in every
// frame until the app ends.
#pragma once

#include "core/containers/Listeners.h"

namespace ExecutionOrderPre {
void Initialize();

// Told true when the app comes to the front and false when it leaves it or ends: the time to save.
Listeners<bool>& FocusListeners();
}
