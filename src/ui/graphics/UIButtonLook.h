#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/PointerEvents.h"
#include "palette/ColorSet.h"

class UIShapeEffect;
class UITextMeshExtruder;

// Lights a button's frame under the mouse, and changes the colour of frame and text while a finger holds it.
class UIButtonLook : public EngBehavior, public PointerDownHandler, public PointerUpHandler, public CancelHandler {
	COMPONENT(UIButtonLook, EngBehavior)
public:
	void OnPointerDown(PointerData&) override { Show(true, isPointedAt_); }
	void OnPointerUp(PointerData&) override { Show(false, isPointedAt_); }
	void OnCancel(PointerData&) override { Show(false, isPointedAt_); }

protected:
	void OnStart() override { Apply(); }
	void OnFrame() override;
	void OnDisabled() override { Show(false, false); }

private:
	void Show(bool pressed, bool pointedAt);
	void Apply();

	Ref<UIShapeEffect> frame;
	Ref<UITextMeshExtruder> caption;
	ColorSet colorAtRest = ColorSet::Metallic, colorPressed = ColorSet::Lime;
	float brightnessAtRest = 0.5f;

	bool isPressed_ = false, isPointedAt_ = false;
};
