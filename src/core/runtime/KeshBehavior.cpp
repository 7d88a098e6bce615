#include "core/runtime/KeshBehavior.h"

#include "core/runtime/ExecutionManager.h"
#include "engine/objects/Describe.h"

DESCRIBE(KeshBehavior, (), ())

void KeshBehavior::OnEnabled() { ExecutionManager::AddUpdate(*this); }

void KeshBehavior::OnDisabled() { ExecutionManager::RemoveUpdate(*this); }
