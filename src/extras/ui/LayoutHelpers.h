// Components that arrange rectangles once, or when they are enabled. No page of the game uses one.
#pragma once

#include "core/helpers/ExtensionsRectTransforms.h"
#include "core/runtime/EngBehavior.h"
#include "core/runtime/ScreenResizer.h"

#include <functional>
#include <map>

class Text;

// Narrows a stretched rectangle on extra-wide screens with a display cut-out.
class UIiPhoneScreenSqueezer : public Component {
	COMPONENT(UIiPhoneScreenSqueezer, Component)
public:
	static constexpr float iPhoneXOffsetSizeCenter = 75;
	static constexpr float iPhoneXOffsetSizeBottom = 40;

	void Squeeze(bool isExtraWide);

protected:
	void OnWake() override;
	void OnStart() override;

private:
	bool adjustWidthIfIPHONEX = true, destroyAfterAlign = true;
	Ref<RectTransform> myRTform;  // null: its object's parent
	Ref<RectTransform> parRTform; // null: the parent of `myRTform`
};

// Sizes the cells of the grid beside it by the screen's orientation, and shrinks its labels in portrait.
class GridSizeForOrientation : public Component {
	COMPONENT(GridSizeForOrientation, Component)
public:
	void OnScreenChange(int width, int height, ScreenResizer::KeshOrientation orientation);

protected:
	void OnWake() override;
	void OnDestroyed() override;

private:
	Vec2 landscapeGrid{1, 1}, portraitGrid{1, 1}; // columns and rows
	Vec2 padding{10, 3};
	std::vector<Ref<Text>> labels_;
	std::map<std::string, int> fontSizes_; // as authored, by text
};

// Splits its rectangle into two columns when it wakes, then removes itself.
class UIAreas : public EngBehavior {
	COMPONENT(UIAreas, EngBehavior)
public:
	enum class SlicingAxis { Columns, Rows }; // Rows leaves the areas alone

protected:
	void OnWake() override;
	void OnStart() override { Destroy(*this); }

private:
	SlicingAxis slicingAxis = SlicingAxis::Columns;
	float slicingLerp = 0.5f; // where the split lies, from the left
	float leftPad = 15;
	float rightPad = 15;
	float topPad = 15;
	float bottomPad = 15;
	float areaSpacing = 15;
	std::vector<Ref<RectTransform>> areas;
};

// Centers its active children as one row, each time it is enabled.
class UICenterer : public EngBehavior {
	COMPONENT(UICenterer, EngBehavior)
public:
	enum class Direction { Vertical, Horizontal }; // of the center line: Vertical spreads the children along x

protected:
	void OnEnabled() override;

private:
	Direction direction = Direction::Vertical;
	float separationPixels = 0;
};

// Places its children on an arc, each turned outwards.
class UIRadialLayout : public Component {
	COMPONENT(UIRadialLayout, Component)
public:
	void updatePositions();

	float startAngle = 0, endAngle = 180; // degrees, clockwise from the top
	float distance = 100;
};

namespace Helpers {
// Both use the object's ClickTrigger, and add one if it has none.
void AddClickEvent(SceneObject& object, std::function<void(int)> handler, int value);
void AddClickEvent(SceneObject& object, std::function<void(const std::string&)> handler, std::string value);

AnchorType GetAnchorType(const RectTransform& rect); // by its minimum anchor; in-between values count as left, bottom
} // namespace Helpers
