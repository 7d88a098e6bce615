#include "mesh/CameraEvents.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "engine/frame/Schedule.h"
#include "engine/objects/Describe.h"

DESCRIBE(ClearScreenOnOrientationEvent, (clearType, returnToClearType, framesToClear), ())
DESCRIBE(CameraEventListener, (), ())

void ClearScreenOnOrientationEvent::OnEnabled() {
	ScreenResizer::ScreenChanges().Add<&ClearScreenOnOrientationEvent::OnResize>(this);
	ExecutionOrderPre::FocusListeners().Add<&ClearScreenOnOrientationEvent::OnFocus>(this);
}

void ClearScreenOnOrientationEvent::OnDisabled() {
	ScreenResizer::ScreenChanges().Remove<&ClearScreenOnOrientationEvent::OnResize>(this);
	ExecutionOrderPre::FocusListeners().Remove<&ClearScreenOnOrientationEvent::OnFocus>(this);
}

void ClearScreenOnOrientationEvent::OnStart() {
	thisCamera = Owner().Find<Camera>();
	ClearNow();
}

void ClearScreenOnOrientationEvent::OnResize(int, int, ScreenResizer::KeshOrientation) { ClearNow(); }

void ClearScreenOnOrientationEvent::OnFocus(bool hasFocus) {
	if (!hasFocus) ClearNow();
}

void ClearScreenOnOrientationEvent::ClearNow() {
	if (!Alive(thisCamera)) return;
	thisCamera->clear = clearType;
	thisCamera->background = {0, 0, 0, 1};
	AfterFrames(framesToClear, [camera = thisCamera, clear = returnToClearType] {
		if (Alive(camera)) camera->clear = clear;
	});
}

void CameraEventListener::OnPreCull() { listenCullRender.Raise(); }
void CameraEventListener::OnPreRender() { listenPreRender.Raise(); }
void CameraEventListener::OnPostRender() { listenPostRender.Raise(); }
