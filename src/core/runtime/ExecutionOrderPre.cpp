#include "core/runtime/ExecutionOrderPre.h"

#include "core/runtime/DeviceInfo.h"
#include "core/runtime/ExecutionManager.h"
#include "core/runtime/ScreenResizer.h"
#include "core/runtime/Tick.h"
#include "engine/base/PerApp.h"
#include "engine/frame/App.h"
#include "engine/render/Layers.h"
#include "engine/resources/Scenes.h"
#include "input/KeshTouchModule.h"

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

// Scenes may bring an event system of their own.
static void AddTouchInput() {
	if (Scenes::FindFirst<EventSystem>()) return;
	const Ref<SceneObject> object = SceneObject::New("ExecutionOrderPre");
	object->SetPersistent();
	object->layer = Layers::Index("Ignore");
	object->Add<EventSystem>().dragThreshold = ScreenResizer::FingerPixelSize();
	object->Add<KeshTouchModule>();
}

static void TellPause(bool paused) { ExecutionOrderPre::FocusListeners().Raise(!paused); }

void ExecutionOrderPre::Initialize() {
	Driver& driver = PerApp<Driver>();
	if (driver.isInitialized) return;
	driver.isInitialized = true;
	App::SetDriver(&RunFrame, &TellPause);
	DeviceInfo::InitInfoFromExecutionOrderInit();
	AddTouchInput();
}

Listeners<bool>& ExecutionOrderPre::FocusListeners() { return PerApp<Driver>().focusListeners; }
