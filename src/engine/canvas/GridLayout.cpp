/*
 * Derives the number of columns and rows from the child count and the rectangle's width, then
 * anchors each active child to the top left corner and moves it to its cell.
 */
#include "engine/canvas/GridLayout.h"

#include "engine/canvas/RectTransform.h"
#include "engine/objects/Describe.h"

#include <algorithm>

DESCRIBE(GridLayout, (cellSize, spacing, columns, startAxis), ())

void GridLayout::Arrange() {
	const auto& area = dynamic_cast<RectTransform&>(Owner());
	const std::vector<RectTransform*> cells = area.ActiveChildRects();
	const Vec2 step = cellSize + spacing;
	// n cells have only n - 1 gaps, hence the added spacing: width 320, cells of 100 and spacing
	// 10 give 330 / 110 = 3.
	const int fitting = step.x > 0 ? ToInt((area.Size().x + spacing.x) / step.x) : 1;
	const int count = int(cells.size()), across = columns > 0 ? columns : std::max(fitting, 1);
	// Rounded up: 7 children in 3 columns need 3 rows. Filling by columns, 4 children with
	// `columns` = 3 get 2 rows and so use only 2 columns.
	const int down = (count + across - 1) / across;
	for (int i = 0; i < count; i++) {
		const int column = startAxis == Axis::Horizontal ? i % across : i / down;
		const int row = startAxis == Axis::Horizontal ? i / across : i % down;
		cells[i]->SetAnchors({0, 1}, {0, 1});
		cells[i]->SetPivot({0, 1});
		cells[i]->SetSizeDelta(cellSize);
		cells[i]->SetAnchoredPosition({column * step.x, -row * step.y});
	}
}
