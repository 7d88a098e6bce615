#include "extras/core/PlayerRootSetup.h"

#include "engine/base/PerApp.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"

DESCRIBE(PlayerRootSetup, (), ())

PlayerRootSetup::Lists& PlayerRootSetup::Shared() { return PerApp<Lists>(); }

std::vector<Ref<Camera>> PlayerRootSetup::GetSizableCameras() {
	std::vector<Ref<Camera>> cameras = Shared().gameCameras;
	cameras.insert(cameras.end(), Shared().guiCameras.begin(), Shared().guiCameras.end());
	return cameras;
}
