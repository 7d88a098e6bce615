#include "ui/screens/UIOrderer.h"

#include "engine/canvas/Text.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

TEST(UIOrdererTest, PlacesItsActiveChildrenByItsModes) {
	const struct {
		void (*setUp)(UIOrderer&);
		Vec2 first, last, size;
	} cases[] = {
		{[](UIOrderer&) {}, {-100, 100}, {-100, -100}, {10, 10}},
		{[](UIOrderer& grid) {
			 grid.orderMode = UIOrderer::OrderMode::Vertical;
			 grid.positionMode = UIOrderer::PositionMode::UseFullArea;
		 },
		 {-200, 150},
		 {-200, -150},
		 {10, 10}},
		{[](UIOrderer& grid) {
			 grid.orderMode = UIOrderer::OrderMode::Horizontal;
			 grid.absoluteMode = UIOrderer::AbsoluteMode::ColumnSpacing;
			 grid.widthSizingMode = UIOrderer::SizingMode::UseCustomCellSize;
		 },
		 {-200, 0},
		 {-40, 0},
		 {200, 10}},
		{[](UIOrderer& grid) {
			 grid.absoluteMode = UIOrderer::AbsoluteMode::LineSpacing;
			 grid.widthSizingMode = grid.heightSizingMode = UIOrderer::SizingMode::ResizeCellsToGrid;
			 grid.cellShrinking = {0, 20};
			 grid.keepAspectFromHeight = true;
			 grid.cellAspect = 2;
		 },
		 {-100, 150},
		 {-100, 70},
		 {160, 80}},
		{[](UIOrderer& grid) { grid.skipEmptyRows = true; }, {-100, 75}, {100, -75}, {10, 10}},
		{[](UIOrderer& grid) {
			 grid.skipEmptyRows = true;
			 grid.gridColumns = 8;
		 },
		 {-150, 0},
		 {150, 0},
		 {10, 10}},
	};
	TestApp app;
	for (const auto& expected : cases) {
		SCOPED_TRACE(&expected - cases);
		const Ref<RectTransform> area = RectTransform::New();
		area->ReadMark("size", "400,300");
		std::vector<Ref<RectTransform>> rows;
		for (int i = 0; i < 6; i++) {
			rows.push_back(RectTransform::New("row", area.Get()));
			rows[i]->ReadMark("size", "10,10");
			rows[i]->Add<Text>().SetText(i == 2 ? "" : "text");
		}
		rows[1]->SetActive(false);
		auto& grid = area->Add<UIOrderer>();
		expected.setUp(grid);
		grid.ShowNowForceRealign();
		EXPECT_LT(Length(rows.front()->AnchoredPosition() - expected.first), 0.01f);
		EXPECT_LT(Length(rows.back()->AnchoredPosition() - expected.last), 0.01f);
		EXPECT_LT(Length(rows.back()->Size() - expected.size), 0.01f);
	}
}
