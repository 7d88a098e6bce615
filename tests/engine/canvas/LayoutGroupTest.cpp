#include "engine/canvas/LayoutGroup.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

namespace {
// A group of 400 x 200 with its lower left corner at the origin.
struct LayoutGroupTest : testing::Test {
	TestApp app;
	const Ref<RectTransform> root = RectTransform::New("root");

	LayoutGroupTest() {
		root->SetPivot({});
		root->SetSizeDelta({400, 200});
	}
	static void AddChildren(SceneObject& parent, int count) {
		for (int i = 0; i < count; i++) RectTransform::New("child", &parent);
	}
	static Rect Area(const SceneObject& parent, int child) {
		const auto corners = dynamic_cast<RectTransform&>(*parent.Children()[child]).WorldCorners();
		return {corners[0].x, corners[0].y, corners[2].x - corners[0].x, corners[2].y - corners[0].y};
	}
};
} // namespace

TEST_F(LayoutGroupTest, GridWrapsAtItsWidthAndSkipsInactiveChildren) {
	GridLayoutGroup& grid = root->Add<GridLayoutGroup>();
	grid.cellSize = {180, 50};
	grid.spacing = {20, 5};
	grid.padding = {10, 30, 10, 0};
	AddChildren(*root, 4);
	root->Children()[1]->SetActive(false);
	app.Step();
	EXPECT_EQ(Area(*root, 0), (Rect{10, 120, 180, 50}));
	EXPECT_EQ(Area(*root, 2), (Rect{210, 120, 180, 50}));
	EXPECT_EQ(Area(*root, 3), (Rect{10, 65, 180, 50}));
}

TEST_F(LayoutGroupTest, CenteredGridFillsColumnsFirst) {
	GridLayoutGroup& grid = root->Add<GridLayoutGroup>();
	grid.cellSize = {100, 40};
	grid.columns = 3;
	grid.startAxis = GridLayoutGroup::Axis::Vertical;
	grid.childAlignment = Text::Alignment::Center;
	AddChildren(*root, 4); // two rows, which leave the third column empty
	app.Step();
	EXPECT_EQ(Area(*root, 0), (Rect{100, 100, 100, 40}));
	EXPECT_EQ(Area(*root, 1), (Rect{100, 60, 100, 40}));
	EXPECT_EQ(Area(*root, 2), (Rect{200, 100, 100, 40}));
}

TEST_F(LayoutGroupTest, RowSharesTheCellThatItGotInTheSameFrame) {
	AddChildren(*root, 1);
	SceneObject& row = *root->Children()[0];
	row.Add<HorizontalLayoutGroup>().padding = {10, 10, 10, 10};
	AddChildren(row, 2);
	root->Add<GridLayoutGroup>().cellSize = {220, 100};
	app.Step();
	EXPECT_EQ(Area(row, 0), (Rect{10, 110, 100, 80}));
	EXPECT_EQ(Area(row, 1), (Rect{110, 110, 100, 80}));
}
