#pragma once

#include "engine/canvas/Graphic.h"

// Stands in for the desktop's cursor while keys or a pad move the pointer. Its parent must fill the screen.
class PointerArrow : public Graphic {
	COMPONENT(PointerArrow, Graphic)

private:
	void OnLateFrame() override;
	void Fill(VertexBuilder& builder) override;
};
