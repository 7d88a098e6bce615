/*
 * Listens for resizes and focus changes while enabled, and answers with a clear that undoes itself
 * after a set number of frames. OnStart finds the camera on the same object and clears once; until
 * then ClearNow has nothing to act on.
 */
#include "extras/mesh/ClearScreenOnOrientationEvent.h"

#include "core/runtime/ExecutionOrderPre.h"
#include "engine/frame/Schedule.h"
#include "engine/objects/Describe.h"
#include "engine/objects/SceneObject.h"

DESCRIBE(ClearScreenOnOrientationEvent, (clearType, returnToClearType, framesToClear), ())

void ClearScreenOnOrientationEvent::OnEnabled() {
	ScreenResizer::ScreenChanges().Add<&ClearScreenOnOrientationEvent::OnResize>(this);
	ExecutionOrderPre::FocusListeners().Add<&ClearScreenOnOrientationEvent::OnFocus>(this);
}

// Must mirror OnEnabled, or a disabled component would still be called.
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
	// Copies the camera and the type instead of `this`, so the return doesn't depend on the
	// component. The background stays black.
	AfterFrames(framesToClear, [camera = thisCamera, clear = returnToClearType] {
		if (Alive(camera)) camera->clear = clear;
	});
}
