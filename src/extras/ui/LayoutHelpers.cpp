#include "extras/ui/LayoutHelpers.h"

#include "engine/canvas/LayoutGroup.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"
#include "extras/ui/TouchControls.h"

#include <cmath>

DESCRIBE(UIiPhoneScreenSqueezer, (adjustWidthIfIPHONEX, destroyAfterAlign, myRTform, parRTform), ())
DESCRIBE(GridSizeForOrientation, (landscapeGrid, portraitGrid, padding), ())
DESCRIBE(UIAreas, (slicingAxis, slicingLerp, leftPad, rightPad, topPad, bottomPad, areaSpacing, areas), ())
DESCRIBE(UICenterer, (direction, separationPixels), ())
DESCRIBE(UIRadialLayout, (startAngle, endAngle, distance), ())

using namespace ExtensionsRectTransforms;
using ScreenResizer::KeshOrientation;

void UIiPhoneScreenSqueezer::OnWake() {
	if (myRTform == nullptr) myRTform = dynamic_cast<RectTransform*>(Owner().Parent());
	if (parRTform == nullptr) parRTform = dynamic_cast<RectTransform*>(myRTform->Parent());
	if (adjustWidthIfIPHONEX) Squeeze(ScreenResizer::IsIPHONEX_MegaWide());
}

void UIiPhoneScreenSqueezer::Squeeze(bool isExtraWide) {
	const float cutOut = Owner().name.ends_with("ottom") ? iPhoneXOffsetSizeBottom : iPhoneXOffsetSizeCenter;
	SetStretchOffsetLeftRight(*myRTform, std::abs(parRTform->OffsetMin().x) + (isExtraWide ? cutOut : 0));
}

void UIiPhoneScreenSqueezer::OnStart() {
	if (destroyAfterAlign) Destroy(*this);
}

void GridSizeForOrientation::OnWake() {
	for (Text* label : Owner().AllBelow<Text>()) {
		labels_.emplace_back(label);
		fontSizes_.try_emplace(label->GetText(), label->FontSize());
	}
	OnScreenChange(0, 0, ScreenResizer::orientation());
	ScreenResizer::ScreenChanges().Add<&GridSizeForOrientation::OnScreenChange>(this);
}

void GridSizeForOrientation::OnDestroyed() {
	ScreenResizer::ScreenChanges().Remove<&GridSizeForOrientation::OnScreenChange>(this);
}

void GridSizeForOrientation::OnScreenChange(int, int, KeshOrientation orientation) {
	const Vec2 grid = orientation == KeshOrientation::Portrait ? portraitGrid : landscapeGrid;
	if (auto* layout = Owner().Find<GridLayoutGroup>())
		layout->cellSize = Vec2{ScreenResizer::guiWidth() / grid.x, ScreenResizer::guiHeight / grid.y} - padding;
	for (const Ref<Text>& label : labels_) {
		const auto known = fontSizes_.find(label->GetText());
		if (!Alive(label) || known == fontSizes_.end()) continue;
		label->SetFontSize(orientation == KeshOrientation::Landscape ? known->second : known->second * 6 / 10);
	}
}

void UIAreas::OnWake() {
	EngBehavior::OnWake();
	if (areas.size() < 2 || slicingAxis == SlicingAxis::Rows) return;
	RectTransform &left = *areas[0], &right = *areas[1];
	left.SetAnchors({0, 0}, {slicingLerp, 1});
	right.SetAnchors({slicingLerp, 0}, {1, 1});
	left.SetPivot({0.5f, 0.5f});
	right.SetPivot({0.5f, 0.5f});
	SetStretchedRectSizeFromEdges(left, leftPad, topPad, areaSpacing, bottomPad);
	SetStretchedRectSizeFromEdges(right, areaSpacing, topPad, rightPad, bottomPad);
}

void UICenterer::OnEnabled() {
	EngBehavior::OnEnabled();
	const std::vector<RectTransform*> children = dynamic_cast<RectTransform&>(Owner()).ActiveChildRects();
	const Vec2 separation{separationPixels, separationPixels};
	Vec2 cursor;
	for (const RectTransform* child : children) cursor -= (child->Size() + separation) / 2;
	for (RectTransform* child : children) {
		const Vec2 extent = child->Size() + separation;
		const Vec2 center = cursor + extent / 2;
		if (direction == Direction::Vertical)
			SetPositionX(*child, center.x, AnchorType::Center);
		else
			SetPositionY(*child, center.y, AnchorType::Center);
		cursor += extent;
	}
}

void UIRadialLayout::updatePositions() {
	const auto children = Owner().Children();
	if (children.size() < 2) return;
	for (size_t i = 0; i < children.size(); i++) {
		auto& child = dynamic_cast<RectTransform&>(*children[i]);
		const float angle = startAngle + float(i) * (endAngle - startAngle) / float(children.size() - 1);
		SetPivotAndAnchors(child, {0.5f, 0.5f});
		child.SetAnchoredPosition(Vec2{Sin(angle * DEG_TO_RAD), Cos(angle * DEG_TO_RAD)} * distance);
		child.SetLocalRotation(Euler({0, 0, -angle}));
	}
}

static ClickTrigger& TriggerOf(SceneObject& object) {
	ClickTrigger* trigger = object.Find<ClickTrigger>();
	return trigger ? *trigger : object.Add<ClickTrigger>();
}

void Helpers::AddClickEvent(SceneObject& object, std::function<void(int)> handler, int value) {
	TriggerOf(object).AddCallback(std::move(handler), value);
}

void Helpers::AddClickEvent(SceneObject& object, std::function<void(const std::string&)> handler, std::string value) {
	TriggerOf(object).AddCallback(std::move(handler), std::move(value));
}

AnchorType Helpers::GetAnchorType(const RectTransform& rect) {
	const auto third = [](float anchor) { return anchor >= 0.99f ? 2 : anchor >= 0.49f && anchor <= 0.51f ? 1 : 0; };
	return AnchorType(3 * (2 - third(rect.AnchorMin().y)) + third(rect.AnchorMin().x));
}
