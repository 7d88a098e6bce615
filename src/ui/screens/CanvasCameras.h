// How canvases find the camera that draws them.
#pragma once

#include "core/runtime/EngBehavior.h"

// On the camera that draws the menus.
class SetAsGUICamera : public EngBehavior {
	COMPONENT(SetAsGUICamera, EngBehavior)
	void OnWake() override;
};

// On a canvas: hands it to that camera.
class InitCanvasCamera : public EngBehavior {
	COMPONENT(InitCanvasCamera, EngBehavior)
	void OnStart() override;
	bool replaceCanvasCameraToCommonGUICamera = true;
};
