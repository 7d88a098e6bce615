#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/RectTransform.h"

// Holds the two canvases of the per-player HUDs: one for single-touch and one for multi-touch controls.
class HUDRoot_Setup : public EngBehavior {
	COMPONENT(HUDRoot_Setup, EngBehavior)

public:
	void ClearCanvases();

	Ref<RectTransform> canvas_UI, canvas_MI;
};
