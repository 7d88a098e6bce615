#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/canvas/PointerEvents.h"

// A fire area of the HUD: holds one hand's trigger for as long as the first finger on it stays down.
class UIWeapon : public KeshBehavior,
				 public PointerDownHandler,
				 public PointerUpHandler,
				 public CancelHandler,
				 public InitializePotentialDragHandler,
				 public DragHandler {
	COMPONENT(UIWeapon, KeshBehavior)
public:
	enum class WeaponHand { Left, Right, LeftItem, RightItem };

	void OnPointerDown(PointerData& pointer) override;
	void OnPointerUp(PointerData& pointer) override;
	void OnCancel(PointerData&) override { Release(); }
	// The area takes the drag itself, so a finger that moves keeps firing.
	void OnInitializePotentialDrag(PointerData& pointer) override { pointer.useDragThreshold = false; }
	void OnDrag(PointerData&) override {}

private:
	static constexpr int NO_FINGER = -100;
	void Release();

	WeaponHand weaponType = WeaponHand::Left;
	int pressingID = NO_FINGER;
};
