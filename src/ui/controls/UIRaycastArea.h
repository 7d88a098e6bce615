#pragma once

#include "engine/canvas/Graphic.h"

// An invisible touch target.
class UIRaycastArea : public Graphic {
	COMPONENT(UIRaycastArea, Graphic)
protected:
	void Fill(VertexBuilder&) override {}
};
