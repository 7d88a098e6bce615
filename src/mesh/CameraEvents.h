// Small helpers that sit beside a camera.
#pragma once

#include "core/containers/Listeners.h"
#include "core/runtime/EngBehavior.h"
#include "core/runtime/ScreenResizer.h"
#include "engine/render/Camera.h"

// Clears the camera's picture to black for some frames after the screen changed or the player went away: what stood
// there is then of the wrong size or out of date.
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

// Passes on when its camera draws.
class CameraEventListener : public EngBehavior, public CameraListener {
	COMPONENT(CameraEventListener, EngBehavior)

public:
	Listeners<> listenCullRender, listenPreRender, listenPostRender;

	void OnPreCull() override;
	void OnPreRender() override;
	void OnPostRender() override;
};
