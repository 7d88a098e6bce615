#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/RectTransform.h"

// The two canvases that hold what belongs to single players: one finger each, and areas for several fingers.
class HUDRoot_Setup : public EngBehavior {
	COMPONENT(HUDRoot_Setup, EngBehavior)

public:
	void ClearCanvases();

	Ref<RectTransform> canvas_UI, canvas_MI;
};
