// The frame loop of the game: calls every KeshBehavior in each of its phases, once a frame.
#pragma once

class KeshBehavior;

namespace ExecutionManager {
void AddUpdate(KeshBehavior& receiver);    // takes part from the next frame on
void RemoveUpdate(KeshBehavior& receiver); // is not called again, not even later in the phase that runs
void StartUpdatorForThisFrame();
}
