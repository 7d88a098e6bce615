#include "core/helpers/ExtensionsRectTransforms.h"
#include "core/helpers/ExtensionsText.h"
#include "engine/canvas/PointerEvents.h"
#include "support/TestApp.h"

#include <gtest/gtest.h>

using namespace ExtensionsRectTransforms;

namespace {
class RectanglesTest : public testing::Test {
protected:
	RectanglesTest() {
		rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
		rect->SetSizeDelta({100, 60});
	}
	TestApp app;
	Ref<RectTransform> page = RectTransform::New("page"), rect = RectTransform::New("rect", page.Get());
};
} // namespace

TEST_F(RectanglesTest, NamedPointsArePlacedAndRead) {
	SetPositionX(*rect, 50, AnchorType::Right);
	EXPECT_FLOAT_EQ(rect->AnchoredPosition().x, 0);
	SetPositionX(*rect, 50, AnchorType::Top); // a top anchor doesn't align x
	EXPECT_FLOAT_EQ(rect->AnchoredPosition().x, 50);
	rect->SetPivot({0.2f, 1});
	SetPosition(*rect, {10, 20}, AnchorType::TopLeft);
	EXPECT_FLOAT_EQ(GetCoord(*rect, AnchorType::Left), 10);
	EXPECT_FLOAT_EQ(GetCoord(*rect, AnchorType::Top), 20);
	SetPosition(*rect, {7, 8}, AnchorType::Center);
	EXPECT_TRUE(Near(GetCenter(*rect), {7, 8}));
	EXPECT_EQ(GetCoord(*rect, AnchorType::Center), 0);
}

TEST_F(RectanglesTest, AStretchedOneGrowsAroundItsPivot) {
	page->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
	page->SetSizeDelta({100, 100});
	rect->SetAnchors({0, 0}, {1, 1});
	rect->SetSizeDelta({0, 0});
	rect->SetPivot({0.25f, 0.5f});
	const Vec2 min = rect->OffsetMin(), max = rect->OffsetMax();
	SetWidth(*rect, 140, AnchorType::Center);
	EXPECT_FLOAT_EQ(rect->OffsetMin().x, min.x - 10);
	EXPECT_FLOAT_EQ(rect->OffsetMax().x, max.x + 30);
	SetStretchOffsetTopBot(*rect, 5, 7);
	EXPECT_FLOAT_EQ(rect->Size().y, 88);
	EXPECT_FLOAT_EQ(rect->Size().x, 140);
}

TEST_F(RectanglesTest, MirroredTwiceItIsAsBefore) {
	rect->SetAnchors({0, 0}, {0.3f, 1});
	rect->SetPivot({0, 0.5f});
	rect->SetAnchoredPosition({10, 5});
	Mirror(*rect, true);
	EXPECT_TRUE(Near(rect->AnchorMin(), {0.7f, 0}) && Near(rect->AnchorMax(), {1, 1}));
	EXPECT_TRUE(Near(rect->Pivot(), {1, 0.5f}) && Near(rect->AnchoredPosition(), {-10, 5}));
	Mirror(*rect, true);
	EXPECT_TRUE(Near(rect->AnchoredPosition(), {10, 5}) && Near(rect->AnchorMax(), {0.3f, 1}));
}

TEST_F(RectanglesTest, LabelsGroupNumbersButNotTheirPrefix) {
	Text& label = rect->Add<Text>();
	ExtensionsText::Text(label, "Score", 12345);
	EXPECT_EQ(label.GetText(), "Score12.345");
	ExtensionsText::Text(label, 12, " / ", -1000, std::string("m"));
	EXPECT_EQ(label.GetText(), "12 / -1.000m");
	ExtensionsText::Text(label, -0.5);
	EXPECT_EQ(label.GetText(), "0");
	label.SetAlignment(Text::Alignment::BotLeft);
	EXPECT_EQ(ExtensionsText::AnchorMirror(label, true), Text::Alignment::BotRight);
	EXPECT_EQ(ExtensionsText::AnchorMirror(label, false), Text::Alignment::TopLeft);
}

TEST_F(RectanglesTest, MissingPartsAreFoundAndSetOnesKept) {
	Text &first = rect->Add<Text>(), &second = RectTransform::New("label", rect.Get())->Add<Text>();
	Ref<Text> label;
	FindButtonData(*rect, label);
	EXPECT_EQ(label.Get(), &first);
	label = &second;
	FindButtonData(*rect, label);
	EXPECT_EQ(label.Get(), &second);
	DestroyNow(second);
	FindButtonData(*rect, label);
	EXPECT_EQ(label.Get(), &first);
}
