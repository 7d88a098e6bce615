#include "core/runtime/ExecutionOrderPre.h"

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/ExecutionManager.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/frame/App.h"

namespace {
struct Driver {
	bool isInitialized = false;
	Listeners<bool> focusListeners;
};
}

static void RunFrame() {
	Tick::OnTimeUpdate();
	ExecutionManager::StartUpdatorForThisFrame();
}

static void TellPause(bool paused) { ExecutionOrderPre::FocusListeners().Raise(!paused); }

void ExecutionOrderPre::Initialize() {
	Driver& driver = PerApp<Driver>();
	if (driver.isInitialized) return;
	driver.isInitialized = true;
	App::SetDriver(&RunFrame, &TellPause);
	DeviceInfo::InitInfoFromExecutionOrderInit();
}

Listeners<bool>& ExecutionOrderPre::FocusListeners() { return PerApp<Driver>().focusListeners; }
