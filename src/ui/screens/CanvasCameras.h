// Connects canvases to the GUI camera.
#pragma once

#include "core/runtime/EngBehavior.h"

// Registers the camera beside it as the GUI camera, then removes itself.
class SetAsGUICamera : public EngBehavior {
	COMPONENT(SetAsGUICamera, EngBehavior)
	void OnWake() override;
};

// Assigns the GUI camera to the canvas beside it.
class InitCanvasCamera : public EngBehavior {
	COMPONENT(InitCanvasCamera, EngBehavior)
	void OnStart() override;
	bool replaceCanvasCameraToCommonGUICamera = true;
};
