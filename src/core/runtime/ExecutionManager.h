// The game's frame loop: calls every KeshBehavior in each of its phases, once per frame.
#pragma once

class KeshBehavior;

namespace ExecutionManager {
void AddUpdate(KeshBehavior& receiver);    // effective from the next frame
void RemoveUpdate(KeshBehavior& receiver); // effective immediately, even within the running phase
void StartUpdatorForThisFrame();
void WarmupThreading(); // starts the worker threads ahead of their first use
} // namespace ExecutionManager
