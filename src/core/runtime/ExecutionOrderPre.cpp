#include "core/runtime/ExecutionOrderPre.h"

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/ExecutionManager.h"
#include "core/runtime/GameHooks.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/canvas/EventSystem.h"
#include "engine/frame/App.h"
#include "engine/objects/Guard.h"
#include "engine/objects/SceneObject.h"

namespace {
struct Driver {
	bool isInitialized = false, hasRun = false;
	Listeners<bool> focusListeners;
};
} // namespace

// The UI needs an event system to turn touches into pointer events. A scene may already have one.
static void EnsureEventSystem() {
	if (EventSystem::Current()) return;
	SceneObject& object = *SceneObject::New("EventSystem");
	object.SetPersistent();
	object.Add<EventSystem>().dragThreshold = ScreenResizer::FingerPixelSize();
	GameHooks::Get().addInputModule(object);
}

static void RunFrame() {
	if (!std::exchange(PerApp<Driver>().hasRun, true)) {
		EnsureEventSystem();
		Guarded("creating the shared objects", GameHooks::Get().createSharedObjects);
	}
	Tick::OnTimeUpdate();
	ExecutionManager::StartUpdatorForThisFrame();
}

// Saving depends on this event, so a listener that throws must not stop the others.
static void TellPause(bool paused) {
	const auto guard = [](const auto& call) { Guarded("a focus listener", call); };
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
