#pragma once

#include "core/runtime/EngBehavior.h"
#include "engine/base/Math.h"

// Arranges its children whenever the flip page above it is shown.
class UIOrdererBase : public EngBehavior {
	COMPONENT(UIOrdererBase, EngBehavior)
public:
	void ShowNowForceRealign() { alignNow2(); }

protected:
	virtual void alignNow2() {}
};

// Lays its active children out in a grid inside its own rectangle, row by row from the top. Positions are in its local
// space, so the children must be anchored at its pivot.
class UIOrderer : public UIOrdererBase {
	COMPONENT(UIOrderer, UIOrdererBase)
public:
	enum class OrderMode { GridColumns, Vertical, Horizontal };
	enum class TabletSpecialMode { None, ColumnsPlus, ColumnsSet };
	enum class PositionMode { EvenlySpacedInsideArea, UseFullArea }; // cell centers, or from edge to edge
	enum class AbsoluteMode { None, LineSpacing, ColumnSpacing };
	enum class SizingMode { KeepOriginalSize, UseCustomCellSize, ResizeCellsToGrid };

	OrderMode orderMode = OrderMode::GridColumns;
	int gridColumns = 2;
	TabletSpecialMode specialMode = TabletSpecialMode::None; // changes the column count on huge tablets
	int specialColumnsOffset = 1;
	PositionMode positionMode = PositionMode::EvenlySpacedInsideArea;
	AbsoluteMode absoluteMode = AbsoluteMode::None; // steps one axis by `absoluteSpacing` instead
	float absoluteSpacing = 40;
	SizingMode widthSizingMode = SizingMode::KeepOriginalSize;
	SizingMode heightSizingMode = SizingMode::KeepOriginalSize;
	Vec2 cellSize{200, 30};
	bool keepAspectFromHeight = false;
	float cellAspect = 1;
	Vec2 cellShrinking;
	bool skipEmptyRows = false; // children whose labels are all empty take no cell, and leave no empty column

protected:
	void alignNow2() override;

private:
	int ColumnCount(int children) const;
	Vec2 CellSize(Vec2 gridCell) const;
	float Fraction(int index, int count) const; // of the rectangle's width or height
};
