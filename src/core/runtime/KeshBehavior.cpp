#include "core/runtime/KeshBehavior.h"

#include "core/runtime/ExecutionManager.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Schedule.h"
#include "engine/objects/Describe.h"

DESCRIBE(KeshBehavior, (), ())

void KeshBehavior::OnEnabled() { ExecutionManager::AddUpdate(*this); }

void KeshBehavior::OnDisabled() { ExecutionManager::RemoveUpdate(*this); }

Routine KeshBehavior::WaitForRealSeconds(float delay) {
	const double end = Clock::Now() + delay;
	while (Clock::Now() < end) co_await NextFrame();
}
