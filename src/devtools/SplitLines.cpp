#include "devtools/SplitLines.h"

#include "engine/objects/Describe.h"
#include "extras/core/SceneInstance.h"

DESCRIBE(GUISplitLine, (dragMode, limitMovement), ())
DESCRIBE(GUISplitDragger, (), ())
DESCRIBE(GUISplitController,
		 (currentLayout, splitQuadHoriz, splitQuadVert, splitDualHoriz, splitDualVert, rootGUIQuad, rootGUIDualHoriz,
		  rootGUIDualVert, players),
		 ())

void GUISplitLine::OnStart() {
	reCalcLimits();
	ScreenResizer::ScreenChanges().Add<&GUISplitLine::OnScreenChanged>(this);
}

void GUISplitLine::OnDestroyed() { ScreenResizer::ScreenChanges().Remove<&GUISplitLine::OnScreenChanged>(this); }

void GUISplitLine::DoDrag(float dx, float dy) {
	const Vec2 step = dragMode == SplitDragMode::Vertical ? Vec2{dx, 0} : Vec2{0, dy};
	Rectangle().SetAnchoredPosition(Rectangle().AnchoredPosition() + step);
	reCalcLimits();
	GUISplitController::OnSplitUpdate();
}

void GUISplitLine::reCalcLimits() {
	const auto limit = [&](float value, float size) {
		return Clamp(value, size * limitMovement.x, size * limitMovement.y);
	};
	Vec2 position = Rectangle().AnchoredPosition();
	if (dragMode == SplitDragMode::Vertical)
		position.x = limit(position.x, ScreenResizer::guiWidth());
	else
		position.y = limit(position.y, ScreenResizer::guiHeight);
	Rectangle().SetAnchoredPosition(position);
}

float GUISplitLine::SplitRatio() const {
	const Vec2 position = Rectangle().AnchoredPosition();
	if (dragMode == SplitDragMode::Vertical) return Clamp01(position.x / ScreenResizer::guiWidth());
	if (dragMode == SplitDragMode::Horizontal) return Clamp01(position.y / ScreenResizer::guiHeight);
	return 0.5f;
}

void GUISplitDragger::OnDrag(PointerData& pointer) {
	const Vec2 step = ScreenResizer::ScreenPixelToGUI(pointer.delta);
	splitLine->DoDrag(step.x, step.y);
}

GUISplitController* GUISplitController::instance() {
	const Ref<GUISplitController>& controller = SceneInstance<GUISplitController>::Stored();
	return Alive(controller) ? controller.Get() : nullptr;
}

void GUISplitController::OnStart() { SceneInstance<GUISplitController>::Stored() = this; }

void GUISplitController::OnSplitUpdate() {
	GUISplitController* controller = instance();
	if (!controller || controller->currentLayout != SplitLayout::Quad) return;
	controller->quadRatios_ = {controller->splitQuadVert->SplitRatio(), controller->splitQuadHoriz->SplitRatio()};
}
