// Draggable lines for trying out split-screen layouts.
#pragma once

#include "core/runtime/KeshBehavior.h"
#include "core/runtime/ScreenResizer.h"
#include "engine/canvas/PointerEvents.h"
#include "engine/canvas/RectTransform.h"

// A line across the screen. Anchor it at the left or bottom edge: its anchored position is the split.
class GUISplitLine : public KeshBehavior {
	COMPONENT(GUISplitLine, KeshBehavior)

public:
	enum class SplitDragMode { Horizontal, Vertical }; // the direction of the line; it moves across that

	void DoDrag(float dx, float dy); // in GUI units
	float SplitRatio() const;        // 0..1 from the left or bottom edge

	SplitDragMode dragMode = SplitDragMode::Horizontal;
	Vec2 limitMovement{0.2f, 0.8f}; // as fractions of the GUI size

private:
	void OnStart() override;
	void OnDestroyed() override;
	void OnScreenChanged(int, int, ScreenResizer::KeshOrientation) { reCalcLimits(); }
	void reCalcLimits();
	RectTransform& Rectangle() const { return dynamic_cast<RectTransform&>(Owner()); }
};

// A handle on or below a split line: dragging it moves the line.
class GUISplitDragger : public KeshBehavior, public DragHandler {
	COMPONENT(GUISplitDragger, KeshBehavior)
	void OnStart() override { splitLine = Owner().FindAbove<GUISplitLine>(); }
	void OnDrag(PointerData& pointer) override;

	Ref<GUISplitLine> splitLine;
};

// Follows the lines of the four-player layout. It doesn't apply any layout to the viewports.
class GUISplitController : public KeshBehavior {
	COMPONENT(GUISplitController, KeshBehavior)

public:
	enum class SplitLayout { Single, Dual_Horizontal, Dual_Vertical, Quad };

	static GUISplitController* instance(); // null until one has started
	static void OnSplitUpdate();           // a line has moved
	Vec2 QuadRatios() const { return quadRatios_; }

	SplitLayout currentLayout = SplitLayout::Single;
	Ref<GUISplitLine> splitQuadHoriz, splitQuadVert;

	// Not read.
	Ref<GUISplitLine> splitDualHoriz, splitDualVert;
	Ref<SceneObject> rootGUIQuad, rootGUIDualHoriz, rootGUIDualVert;
	std::vector<Ref<SceneObject>> players;

private:
	void OnStart() override;

	Vec2 quadRatios_{0.5f, 0.5f};
};
