#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/PointerEvents.h"
#include "visuals/ColorSet.h"

class UIShapeEffect;
class UITextMeshExtruder;

// Lights the frame and the text of a button while a finger holds it.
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
	Ref<UITextMeshExtruder> caption;
	ColorSet colorAtRest = ColorSet::Metallic, colorPressed = ColorSet::Lime;
	float brightnessAtRest = 0.7f;
};
