#pragma once

#include "core/runtime/EngBehavior.h"
#include "core/runtime/ScreenResizer.h"
#include "engine/render/Camera.h"

// Clears its camera to black for a few frames after a resize or a loss of focus, when the old contents are stale.
class ClearScreenOnOrientationEvent : public EngBehavior {
	COMPONENT(ClearScreenOnOrientationEvent, EngBehavior)

public:
	Camera::Clear clearType = Camera::Clear::Color;
	Camera::Clear returnToClearType = Camera::Clear::Color;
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
