// Connects the game to the engine's loop. Once the first KeshBehavior is enabled, the clock and all phases run every
// frame until the app ends.
#pragma once

#include "core/containers/Listeners.h"

namespace ExecutionOrderPre {
void Initialize();

// Raised with true when the app returns to the foreground, and with false when it leaves it or quits: the time to save.
Listeners<bool>& FocusListeners();
} // namespace ExecutionOrderPre
