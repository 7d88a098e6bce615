#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/canvas/PointerEvents.h"
#include "palette/ColorSet.h"

class UIShapeEffect;
class UITextMeshExtruder;

// A button's hover and pressed states: the frame brightens under the pointer; frame and caption change color while
// held.
class UIButtonLook : public EngBehavior, public PointerDownHandler, public PointerUpHandler, public CancelHandler {
	COMPONENT(UIButtonLook, EngBehavior)
public:
	void SetPressed(bool pressed) { Show(pressed, isPointedAt_); }
	void SetColorAtRest(ColorSet color);
	void OnPointerDown(PointerData&) override { SetPressed(true); }
	void OnPointerUp(PointerData&) override { SetPressed(false); }
	void OnCancel(PointerData&) override { SetPressed(false); }

protected:
	void OnStart() override { Apply(); }
	void OnFrame() override;
	void OnDisabled() override { Show(false, false); }

private:
	bool IsUnderPointer() const;
	void Show(bool pressed, bool pointedAt);
	void Apply();

	Ref<UIShapeEffect> frame;
	Ref<UITextMeshExtruder> caption;
	ColorSet colorAtRest = ColorSet::Metallic, colorPressed = ColorSet::Lime;
	float brightnessAtRest = 0.5f;

	bool isPressed_ = false, isPointedAt_ = false;
};
