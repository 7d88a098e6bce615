#include "core/runtime/ExecutionOrderPre.h"

#include "engine/base/PerApp.h"

namespace {
struct Driver {
	Listeners<bool> focusListeners;
};
}

void ExecutionOrderPre::Initialize() {}

Listeners<bool>& ExecutionOrderPre::FocusListeners() { return PerApp<Driver>().focusListeners; }
