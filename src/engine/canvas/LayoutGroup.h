#pragma once

#include "engine/canvas/RectTransform.h"
#include "engine/canvas/Text.h"

#include <span>

// Positions and sizes the active child rectangles of its object, in every frame, just before the canvases are rebuilt.
class LayoutGroup : public Component {
	COMPONENT(LayoutGroup, Component)
public:
	Vec4 padding; // left, top, right, bottom

	void Arrange();           // immediately
	static void ArrangeAll(); // all enabled groups, outer ones first

protected:
	// `space` is the size inside the padding.
	virtual void ArrangeChildren(std::span<RectTransform* const> children, Vec2 space) const = 0;
	// `offset` runs right and down from the top left corner inside the padding.
	void Place(RectTransform& child, Vec2 offset, Vec2 size) const;

	void OnEnabled() override;
	void OnDisabled() override;
};

// Arranges the children in cells of equal size.
class GridLayoutGroup : public LayoutGroup {
	COMPONENT(GridLayoutGroup, LayoutGroup)
public:
	enum class Axis { Horizontal, Vertical };

	Vec2 cellSize{100, 100}, spacing;
	int columns = 0;                                           // 0 = as many as fit
	Axis startAxis = Axis::Horizontal;                         // Vertical fills one column after the other
	Text::Alignment childAlignment = Text::Alignment::TopLeft; // of the whole block of cells

protected:
	void ArrangeChildren(std::span<RectTransform* const> children, Vec2 space) const override;
};

// Arranges the children in one row. They share its width equally and take its full height.
class HorizontalLayoutGroup : public LayoutGroup {
	COMPONENT(HorizontalLayoutGroup, LayoutGroup)
public:
	float spacing = 0;

protected:
	void ArrangeChildren(std::span<RectTransform* const> children, Vec2 space) const override;
};
