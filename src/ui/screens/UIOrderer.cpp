#include "ui/screens/UIOrderer.h"

#include "core/runtime/DeviceInfo.h"
#include "engine/canvas/Text.h"
#include "engine/objects/Describe.h"

#include <algorithm>

DESCRIBE(UIOrdererBase, (), ())
DESCRIBE(UIOrderer,
		 (orderMode, gridColumns, specialMode, specialColumnsOffset, positionMode, absoluteMode, absoluteSpacing,
		  widthSizingMode, heightSizingMode, cellSize, keepAspectFromHeight, cellAspect, cellShrinking, skipEmptyRows),
		 ())

static bool IsEmptyRow(const RectTransform* row) {
	return std::ranges::all_of(row->AllBelow<Text>(), [](const Text* label) { return label->GetText().empty(); });
}

int UIOrderer::ColumnCount(int children) const {
	if (orderMode == OrderMode::Vertical) return 1;
	if (orderMode == OrderMode::Horizontal) return children;
	if (!DeviceInfo::IsHugeTabletScreen() || specialMode == TabletSpecialMode::None) return gridColumns;
	return specialColumnsOffset + (specialMode == TabletSpecialMode::ColumnsPlus ? gridColumns : 0);
}

Vec2 UIOrderer::CellSize(Vec2 gridCell) const {
	Vec2 size{widthSizingMode == SizingMode::ResizeCellsToGrid ? gridCell.x : cellSize.x,
			  heightSizingMode == SizingMode::ResizeCellsToGrid ? gridCell.y : cellSize.y};
	size -= cellShrinking;
	if (keepAspectFromHeight) size.x = size.y * cellAspect;
	return size;
}

float UIOrderer::Fraction(int index, int count) const {
	if (positionMode == PositionMode::EvenlySpacedInsideArea) return (index + 0.5f) / count;
	return count > 1 ? float(index) / (count - 1) : 0;
}

void UIOrderer::alignNow2() {
	const auto& own = dynamic_cast<RectTransform&>(Owner());
	std::vector<RectTransform*> children = own.ActiveChildRects();
	if (skipEmptyRows) std::erase_if(children, &IsEmptyRow);
	const int count = int(children.size());
	if (count == 0) return;
	int columns = std::max(ColumnCount(count), 1);
	if (skipEmptyRows) columns = std::min(columns, count);
	const int rows = (count + columns - 1) / columns;
	const Rect area = own.LocalRect();
	const Vec2 cell = CellSize({area.w / columns, area.h / rows});

	for (int i = 0; i < count; i++) {
		const int column = i % columns, row = i / columns;
		const float right =
			absoluteMode == AbsoluteMode::ColumnSpacing ? column * absoluteSpacing : area.w * Fraction(column, columns);
		const float down =
			absoluteMode == AbsoluteMode::LineSpacing ? row * absoluteSpacing : area.h * Fraction(row, rows);
		RectTransform& child = *children[i];
		child.SetAnchoredPosition({area.x + right, area.y + area.h - down});
		child.SetSizeDelta({widthSizingMode == SizingMode::KeepOriginalSize ? child.SizeDelta().x : cell.x,
							heightSizingMode == SizingMode::KeepOriginalSize ? child.SizeDelta().y : cell.y});
		child.SetLocalScale(Vec3::One);
	}
}
