#include "ui/screens/CanvasCameras.h"

#include "engine/canvas/Canvas.h"
#include "engine/objects/Describe.h"
#include "engine/render/Camera.h"
#include "persistence/GameRuntimeSetup.h"

DESCRIBE(SetAsGUICamera, (), ())
DESCRIBE(InitCanvasCamera, (replaceCanvasCameraToCommonGUICamera), ())

void SetAsGUICamera::OnWake() {
	GameRuntimeSetup::SetGuiCamera(Owner().Find<Camera>());
	Destroy(*this);
}

void InitCanvasCamera::OnStart() {
	const Ref<Camera>& camera = GameRuntimeSetup::guiCamera();
	Canvas* canvas = Owner().Find<Canvas>();
	if (!replaceCanvasCameraToCommonGUICamera || !Alive(camera) || !canvas) return;
	canvas->planeDistance = (camera->nearPlane + camera->farPlane) / 2;
	if (Alive(canvas->camera) && canvas->camera != camera) DestroyNow(canvas->camera->Owner());
	canvas->camera = camera;
}
