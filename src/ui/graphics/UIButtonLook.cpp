#include "ui/graphics/UIButtonLook.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "engine/objects/Describe.h"
#include "ui/graphics/UIShapeEffect.h"
#include "ui/graphics/UITextMeshExtruder.h"

DESCRIBE(UIButtonLook, (frame, tint, caption, colorAtRest, brightnessAtRest, tintAtRest), ())

void UIButtonLook::OnFrame() { Show(isPressed_, IsUnderPointer()); }

bool UIButtonLook::IsUnderPointer() const {
	if (Input::ShownPointer() == Input::Pointer::Hidden) return false;
	const auto* area = Owner().Find<Graphic>();
	return area && area->raycastTarget && Canvas::IsTouchable(*area, Input::MousePosition());
}

void UIButtonLook::SetColorAtRest(ColorSet color) {
	colorAtRest = color;
	if (!isPressed_) Apply(); // a purchase must not end in Red because the next one costs too much
}

void UIButtonLook::Show(bool pressed, bool pointedAt) {
	if (pressed == isPressed_ && pointedAt == isPointedAt_) return;
	isPressed_ = pressed;
	isPointedAt_ = pointedAt;
	Apply();
}

void UIButtonLook::Apply() {
	const ColorSet color = isPressed_ && colorAtRest != ColorSet::Red ? ColorSet::Lime : colorAtRest;
	if (Alive(caption)) caption->ForceChangeColor(color);
	const auto light = [&](UIShapeEffect& part, float brightness) {
		part.ForceChangeColor(color);
		part.MaxShownBrightness = brightness;
		part.ForceUpdateShaders();
	};
	light(*frame, isPressed_ || isPointedAt_ ? 1 : brightnessAtRest);
	light(*tint, tintAtRest + (isPressed_ ? 0.4f : isPointedAt_ ? 0.2f : 0));
}
