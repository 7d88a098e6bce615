#pragma once

#include "engine/canvas/Graphic.h"

// Draws nothing, but takes touches.
class UIRaycastArea : public Graphic {
	COMPONENT(UIRaycastArea, Graphic)
protected:
	void Fill(VertexBuilder&) override {}
};
