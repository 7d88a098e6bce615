// Components that keep touches from reaching the controls below them.
#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/canvas/PointerEvents.h"

// An invisible rectangle that swallows presses, clicks and drags.
class UIEatClickArea : public Graphic,
					   public PointerDownHandler,
					   public PointerClickHandler,
					   public InitializePotentialDragHandler {
	COMPONENT(UIEatClickArea, Graphic)
public:
	void OnPointerDown(PointerData&) override {}
	void OnPointerClick(PointerData&) override {}
	void OnInitializePotentialDrag(PointerData& pointer) override { pointer.drag = nullptr; }

protected:
	void Fill(VertexBuilder&) override {}
};

// A rectangle in its material's color that swallows clicks.
class UIEatClickColor : public Graphic, public PointerClickHandler {
	COMPONENT(UIEatClickColor, Graphic)
public:
	void OnPointerClick(PointerData&) override {}

protected:
	void Fill(VertexBuilder& builder) override;
};
