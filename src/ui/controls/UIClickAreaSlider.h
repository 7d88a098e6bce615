#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/objects/BoundCall.h"

class UIClickAreaBase : public EngBehavior {
	COMPONENT(UIClickAreaBase, EngBehavior)
public:
	void DoEvent(float value);

	BoundCalls OnValueChanged;
};

// Reports the pointer's horizontal position in its rectangle, from 0 at the left edge to 1 at the right.
class UIClickAreaSlider : public UIClickAreaBase,
						  public PointerDownHandler,
						  public PointerClickHandler,
						  public InitializePotentialDragHandler,
						  public BeginDragHandler,
						  public DragHandler,
						  public EndDragHandler {
	COMPONENT(UIClickAreaSlider, UIClickAreaBase)
public:
	void OnPointerDown(PointerData& pointer) override { Update(pointer); }
	void OnPointerClick(PointerData& pointer) override;
	void OnInitializePotentialDrag(PointerData& pointer) override;
	void OnBeginDrag(PointerData& pointer) override { Update(pointer); }
	void OnDrag(PointerData& pointer) override { Update(pointer); }
	void OnEndDrag(PointerData& pointer) override { Update(pointer); }

private:
	void Update(const PointerData& pointer);
	bool singleClickToggleButton = false; // one value per press, without dragging
};
