// Small components that go on a camera's object.
#pragma once

#include "core/containers/Listeners.h"
#include "core/runtime/EngBehavior.h"
#include "core/runtime/ScreenResizer.h"
#include "engine/render/Camera.h"

// Clears its camera to black for a few frames after a resize or a loss of focus, when the old contents are stale.
class ClearScreenOnOrientationEvent : public EngBehavior {
	COMPONENT(ClearScreenOnOrientationEvent, EngBehavior)

public:
	Camera::Clear clearType = Camera::Clear::Color, returnToClearType = Camera::Clear::Color;
	int framesToClear = 10;

protected:
	void OnEnabled() override;
	void OnDisabled() override;
	void OnStart() override;

private:
	void OnResize(int width, int height, ScreenResizer::KeshOrientation orientation);
	void OnFocus(bool hasFocus);
	void ClearNow();

	Ref<Camera> thisCamera;
};

// Forwards its camera's render callbacks to listeners.
class CameraEventListener : public EngBehavior, public CameraListener {
	COMPONENT(CameraEventListener, EngBehavior)

public:
	Listeners<> listenCullRender, listenPreRender, listenPostRender;

	void OnPreCull() override;
	void OnPreRender() override;
	void OnPostRender() override;
};
