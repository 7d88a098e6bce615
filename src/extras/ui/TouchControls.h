// Small components that shape how touches reach a page's controls.
#pragma once

#include "core/runtime/KeshBehavior.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/frame/Schedule.h"

#include <functional>
#include <string>

// Markers for the areas of on-screen controllers.
class UITouchController : public KeshBehavior {
	COMPONENT(UITouchController, KeshBehavior)
};
class UITouchController_360 : public KeshBehavior {
	COMPONENT(UITouchController_360, KeshBehavior)
};

// Lets touches pass through the graphic beside it.
class UIIgnoreGUIRaycast : public Component, public RaycastFilter {
	COMPONENT(UIIgnoreGUIRaycast, Component)
public:
	bool IsRaycastLocationValid(Vec2, const Camera*) const override { return false; }
};

// Limits touches to the circle inscribed in the rectangle.
class CircleRayCastFilter : public Component, public RaycastFilter {
	COMPONENT(CircleRayCastFilter, Component)
public:
	bool IsRaycastLocationValid(Vec2 screen, const Camera* camera) const override;
};

// Swallows clicks on the graphic beside it.
class UIEatClick : public Component, public PointerClickHandler {
	COMPONENT(UIEatClick, Component)
public:
	void OnPointerClick(PointerData&) override {}
};

// Relays a click to callbacks with a stored parameter: one that takes a number, then one that takes a text.
class ClickTrigger : public Component, public PointerClickHandler {
	COMPONENT(ClickTrigger, Component)
public:
	void AddCallback(std::function<void(int)> action, int param); // replaces the previous one of its kind
	void AddCallback(std::function<void(const std::string&)> action, std::string param);
	void OnPointerClick(PointerData&) override;

	bool isSilent = false;

private:
	int parInt = 0;
	std::string parString;
	std::function<void(int)> onCallInt;
	std::function<void(const std::string&)> onCallString;
};

// A decorative button that looks pressed and released in turn, 60 frames each. Needs a UIButtonLook beside it.
class FakeButton : public Component {
	COMPONENT(FakeButton, Component)
public:
	bool IsPressed() const { return click; }

protected:
	void OnStart() override;
	void OnDestroyed() override { handle.Stop(); }

private:
	void Toggle();

	Handle handle;
	bool click = false;
};
