#include "core/runtime/ExecutionOrderPre.h"

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/ExecutionManager.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/frame/App.h"
#include "engine/objects/Guard.h"
#include "engine/objects/SceneObject.h"
#include "input/KeshTouchModule.h"

namespace {
struct Driver {
	bool isInitialized = false, hasRun = false;
	Listeners<bool> focusListeners;
};
}

// Pages need somebody who turns fingers into presses. A scene may have brought its own.
static void EnsureEventSystem() {
	if (EventSystem::Current()) return;
	SceneObject& object = *SceneObject::New("EventSystem");
	object.SetPersistent();
	object.Add<EventSystem>().dragThreshold = ScreenResizer::FingerPixelSize();
	object.Add<KeshTouchModule>();
}

static void RunFrame() {
	if (!std::exchange(PerApp<Driver>().hasRun, true)) EnsureEventSystem();
	Tick::OnTimeUpdate();
	ExecutionManager::StartUpdatorForThisFrame();
}

// Saving hangs on this: whoever fails must not keep the others from hearing it.
static void TellPause(bool paused) {
	const auto guard = [](const auto& call) { Guarded("a listener to the app's focus", call); };
	ExecutionOrderPre::FocusListeners().RaiseEach(guard, !paused);
}

void ExecutionOrderPre::Initialize() {
	Driver& driver = PerApp<Driver>();
	if (driver.isInitialized) return;
	driver.isInitialized = true;
	App::SetDriver(&RunFrame, &TellPause);
	DeviceInfo::InitInfoFromExecutionOrderInit();
}

Listeners<bool>& ExecutionOrderPre::FocusListeners() { return PerApp<Driver>().focusListeners; }
