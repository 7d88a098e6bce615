#include "ui/graphics/UIButtonLook.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/objects/Describe.h"
#include "ui/graphics/UIShapeEffect.h"
#include "ui/graphics/UITextMeshExtruder.h"

DESCRIBE(UIButtonLook, (frame, caption, colorAtRest, colorPressed, brightnessAtRest), ())

void UIButtonLook::OnFrame() { Show(isPressed_, IsUnderPointer()); }

bool UIButtonLook::IsUnderPointer() const {
	if (Input::ShownPointer() == Input::Pointer::Hidden) return false;
	const auto* area = Owner().Find<Graphic>();
	return area && area->raycastTarget && Canvas::IsTouchable(*area, Input::MousePosition());
}

void UIButtonLook::SetColorAtRest(ColorSet color) {
	colorAtRest = color;
	Apply();
}

void UIButtonLook::Show(bool pressed, bool pointedAt) {
	if (pressed == isPressed_ && pointedAt == isPointedAt_) return;
	isPressed_ = pressed;
	isPointedAt_ = pointedAt;
	Apply();
}

void UIButtonLook::Apply() {
	const ColorSet color = isPressed_ ? colorPressed : colorAtRest;
	if (Alive(caption)) caption->ForceChangeColor(color);
	if (!Alive(frame)) return;
	frame->ForceChangeColor(color);
	frame->MaxShownBrightness = isPressed_ || isPointedAt_ ? 1 : brightnessAtRest;
	frame->ForceUpdateShaders();
}
