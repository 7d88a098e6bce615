#include "persistence/GameRuntimeSetup.h"

#include "core/runtime/DeviceInfo.h"
#include "engine/base/PerApp.h"
#include "engine/objects/SceneObject.h"
#include "engine/render/Camera.h"
#include "mesh/CameraClearHandler.h"
#include "persistence/ConfigPersistent.h"

#include <algorithm>

namespace {
struct Cameras {
	Ref<Camera> game, gui, clear;
};

int UserRate() {
	return ConfigPersistent::Saved().BatterySave() ? DeviceInfo::BatterySaveFPSOnDevice
												   : DeviceInfo::MaximumFPSOnDevice;
}

void SetFrameRate(int rate) {
	if (DeviceInfo::CurrentFPS() != rate) DeviceInfo::SetCurrentFPS(rate);
	DeviceInfo::RecalcFrameTime();
}
} // namespace

namespace GameRuntimeSetup {
Settings& Get() { return PerApp<Settings>(); }

void Battery_UserMode() { SetFrameRate(UserRate()); }
void Battery_SaveMode() { SetFrameRate(std::min(UserRate(), DeviceInfo::BatterySaveFPSOnDevice)); }
void Battery_DrainMode() { SetFrameRate(DeviceInfo::MaximumFPSOnDevice); }

const Ref<Camera>& gameCamera() { return PerApp<Cameras>().game; }
void SetGameCamera(const Ref<Camera>& camera) { PerApp<Cameras>().game = camera; }
const Ref<Camera>& guiCamera() { return PerApp<Cameras>().gui; }
void SetGuiCamera(const Ref<Camera>& camera) { PerApp<Cameras>().gui = camera; }

const Ref<Camera>& clearCamera() {
	Ref<Camera>& camera = PerApp<Cameras>().clear;
	if (camera == nullptr) {
		const Ref<SceneObject> owner = SceneObject::New("GlobalClearCamera");
		owner->SetPersistent();
		owner->SetLocalPosition({0, -1000, 0});
		camera = &owner->Add<Camera>();
		camera->SetEnabled(false);
		camera->cullingMask = 0;
	}
	return camera;
}

void SetClearColor(Color color) {
	clearCamera()->background = color;
	CameraClearHandler::UpdateClearColor(color);
}
} // namespace GameRuntimeSetup
