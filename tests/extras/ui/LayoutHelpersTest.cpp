#include "extras/ui/LayoutHelpers.h"

#include "engine/canvas/Text.h"
#include "extras/ui/HelpersScene.h"
#include "extras/ui/TouchControls.h"

using LayoutHelpersTest = HelpersScene;

TEST_F(LayoutHelpersTest, RowsColumnsAndArcsAreArranged) {
	EXPECT_FLOAT_EQ(Rect("Wide").AnchoredPosition().x, -30);
	EXPECT_FLOAT_EQ(Rect("Narrow").AnchoredPosition().x, 55);

	EXPECT_NEAR(Rect("LeftArea").Size().x, 270, 0.01f);
	EXPECT_NEAR(Rect("RightArea").Size().x, 670, 0.01f);

	Rect("Arc").Find<UIRadialLayout>()->updatePositions();
	EXPECT_NEAR(Rect("ArcMiddle").AnchoredPosition().x, 100, 0.01f);
	EXPECT_NEAR(Rect("ArcEnd").AnchoredPosition().y, -100, 0.01f);

	EXPECT_FLOAT_EQ(Rect("Squeezed").OffsetMin().x, 20);
	Rect("Bottom").Find<UIiPhoneScreenSqueezer>()->Squeeze(true);
	EXPECT_FLOAT_EQ(Rect("Squeezed").OffsetMin().x, 60);
}

TEST_F(LayoutHelpersTest, AGridFollowsTheOrientationThereAndBack) {
	const auto turn = [&](ScreenResizer::KeshOrientation orientation) {
		ScreenResizer::ScreenChanges().Raise(0, 0, orientation);
		app.Step(2);
		return Rect("FirstCell").Find<Text>()->FontSize();
	};
	EXPECT_EQ(turn(ScreenResizer::KeshOrientation::Portrait), 27);
	EXPECT_FLOAT_EQ(Rect("SecondCell").OffsetMax().y, -(1080 / 4 - 3)); // one column fits
	EXPECT_EQ(turn(ScreenResizer::KeshOrientation::Landscape), 45);
	EXPECT_FLOAT_EQ(Rect("SecondCell").OffsetMin().x, ScreenResizer::guiWidth() / 4 - 10);
}

TEST_F(LayoutHelpersTest, AnchorsAreNamedAndClickEventsShareOneTrigger) {
	const std::pair<Vec2, AnchorType> anchors[] = {
		{{0.3f, 0.7f}, AnchorType::BotLeft}, {{1, 1}, AnchorType::TopRight}, {{0.5f, 0.5f}, AnchorType::Center}};
	for (const auto& [anchor, type] : anchors) {
		Rect("Wide").SetAnchors(anchor, anchor);
		EXPECT_EQ(Helpers::GetAnchorType(Rect("Wide")), type);
	}
	std::string heard;
	Helpers::AddClickEvent(*root, [&](int value) { heard += std::to_string(value); }, 7);
	Helpers::AddClickEvent(*root, [&](const std::string& value) { heard += value; }, "up");
	PointerData pointer;
	root->Find<ClickTrigger>()->OnPointerClick(pointer);
	EXPECT_EQ(heard, "7up");
}
