#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/PointerEvents.h"
#include "visuals/ColorSet.h"

class UIShapeEffect;

// Lights the frame of a button while a finger holds it.
class UIPressedLook : public EngBehavior, public PointerDownHandler, public PointerUpHandler, public CancelHandler {
	COMPONENT(UIPressedLook, EngBehavior)
public:
	void OnPointerDown(PointerData&) override { Light(true); }
	void OnPointerUp(PointerData&) override { Light(false); }
	void OnCancel(PointerData&) override { Light(false); }

protected:
	void OnDisabled() override { Light(false); }

private:
	void Light(bool pressed);

	Ref<UIShapeEffect> frame;
	ColorSet colorAtRest = ColorSet::Metallic, colorPressed = ColorSet::Lime;
	float brightnessAtRest = 0.7f;
};
