#include "ui/controls/UIClickAreaSlider.h"

#include "core/helpers/ExtensionsRectTransforms.h"
#include "engine/objects/Describe.h"
#include "ui/screens/PageLayoutBase.h"

DESCRIBE(UIClickAreaBase, (OnValueChanged), ())
DESCRIBE(UIClickAreaSlider, (singleClickToggleButton), ())

void UIClickAreaBase::DoEvent(float value) { OnValueChanged.Fire({.fraction = value}); }

void UIClickAreaSlider::Update(const PointerData& pointer) {
	// A hidden page can be hit while it fades out, and a drag outlasts it. A slot lit then would keep its canvas on.
	if (const auto* page = Owner().FindAbove<PageLayoutBase>(); page && !page->IsVisible()) return;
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
