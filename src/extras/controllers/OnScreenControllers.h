// The components of the templates in Prefabs/GUI/Controllers. Each reports to the InputManager under its object's name.
#pragma once

#include "engine/canvas/PointerEvents.h"
#include "extras/controllers/InputManager.h"

// Follows the first finger that presses it, and lights up while it is held. Every Begin is followed by one End.
class OnScreenController : public Component,
						   public PointerDownHandler,
						   public InitializePotentialDragHandler,
						   public DragHandler,
						   public PointerUpHandler,
						   public CancelHandler {
	COMPONENT(OnScreenController, Component)
public:
	void OnPointerDown(PointerData& pointer) override;
	void OnInitializePotentialDrag(PointerData& pointer) override { pointer.useDragThreshold = false; }
	void OnDrag(PointerData& pointer) override;
	void OnPointerUp(PointerData& pointer) override;
	void OnCancel(PointerData&) override { Release(); }

protected:
	// `touch` is the finger's offset from the center, in radii.
	virtual void OnTouch(EventFlags event, Vec2 touch) = 0;

	void Report(EventFlags event, auto value) const {
		InputManager::OnControllerEvent(Owner().layer, Owner().name, event, value);
	}
	float Radius() const;
	Vec2 ToScreenOrientation(Vec2 local) const;

	void OnStart() override { ShowHeld(); }
	void OnDisabled() override { Release(); }

	Ref<RectTransform> handle; // the moving part, if there is one

private:
	void Track(const PointerData& pointer);
	void Release();
	void ShowHeld() const;

	std::optional<int> finger_;
	Vec2 touch_;
};

// Reports true when pressed and false when released.
class ControllerButton : public OnScreenController {
	COMPONENT(ControllerButton, OnScreenController)
	void OnTouch(EventFlags event, Vec2 touch) override;
};

// Reports its deflection, of length 0..1, and springs back when released.
class ControllerJoystick : public OnScreenController {
	COMPONENT(ControllerJoystick, OnScreenController)
	void OnTouch(EventFlags event, Vec2 touch) override;

	float travel = 0.6f; // the handle's offset at full deflection, in radii
};

// Reports the unit direction from its center to the finger, and keeps it when released.
class ControllerRing : public OnScreenController {
	COMPONENT(ControllerRing, OnScreenController)
	void OnTouch(EventFlags event, Vec2 touch) override;

	Vec2 direction_{0, 1};
};

// A disc that the finger spins. Reports the degrees turned since its last event, counter-clockwise positive.
class ControllerScratcher : public OnScreenController {
	COMPONENT(ControllerScratcher, OnScreenController)
	void OnTouch(EventFlags event, Vec2 touch) override;

	Vec2 lastTouch_;
};
