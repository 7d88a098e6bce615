#include "ui/controls/UIClickAreaSlider.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "engine/objects/Describe.h"

DESCRIBE(UIClickAreaBase, (OnValueChanged), ())
DESCRIBE(UIClickAreaSlider, (singleClickToggleButton), ())

void UIClickAreaBase::DoEvent(float value) { OnValueChanged.Fire({.fraction = value}); }

void UIClickAreaSlider::Update(const PointerData& pointer) {
	Vec2 uv;
	ExtensionsRectTransforms::CalcRectangleUV4ScreenPoint(dynamic_cast<RectTransform&>(Owner()), pointer, uv);
	DoEvent(uv.x + 0.5f);
}

void UIClickAreaSlider::OnPointerClick(PointerData& pointer) {
	if (!singleClickToggleButton) Update(pointer);
}

void UIClickAreaSlider::OnInitializePotentialDrag(PointerData& pointer) {
	if (singleClickToggleButton) pointer.drag = nullptr;
}
