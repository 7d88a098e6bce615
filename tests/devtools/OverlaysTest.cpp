/*
 * Drives the pointer event overlay and the movable split lines with simulated fingers and compares
 * the texts and positions that result. Positions are in GUI units, so a test that changes the
 * screen size or the dpi has to do so before it opens the scene or adds its lines. A drag leaves
 * its finger down, and the finger has to be lifted before the next gesture starts.
 */
#include "devtools/PointerEventOverlay.h"
#include "devtools/SplitLines.h"
#include "engine/input/InputFeed.h"
#include "engine/platform/Device.h"
#include "engine/resources/Scenes.h"
#include "support/GameDevScenes.h"

#include <gtest/gtest.h>

TEST(PointerEventOverlayTest, ListsEventsNewestFirstUntilASecondAfterTheLast) {
	TestApp app;
	DevScenes::Open(app, "PointerEvents");
	DebugPrintClickEvents& overlay = *Scenes::FindFirst<DebugPrintClickEvents>();
	const std::string& shown = overlay.labelDebugInfo->GetText();
	DevScenes::Tap(app, "Area");
	DevScenes::Drag(app, {500, 500}, {900, 600});
	// Read from the bottom: the tap gives DOWN, UP and CLICK, then the drag gives DOWN and BEGIN
	// DRAG.
	EXPECT_EQ(shown, "BEGIN DRAG\nDOWN\nUP\nCLICK\nDOWN\n");
	EXPECT_TRUE(Near(overlay.fingerPos->AnchoredPosition(), {900, 600}));

	// The move falls between two waits of 50 frames, which together exceed a second, so the list
	// lasts only if the move restarts the time. After the finger is lifted, 58 frames are still
	// within the second and 63 are past it.
	app.Step(50);
	InputFeed::FingerMove(0, {910, 600}); // keeps the list
	app.Step(50);
	InputFeed::FingerUp(0);
	app.Step(58);
	EXPECT_EQ(shown, "UP\nEND DRAG\nBEGIN DRAG\nDOWN\nUP\nCLICK\nDOWN\n");
	app.Step(5);
	EXPECT_EQ(shown, "");

	PointerData pointer;
	overlay.OnCancel(pointer);
	for (int i = 0; i < 20; i++) overlay.OnPointerUp(pointer);
	EXPECT_TRUE(shown.ends_with("CANCEL\n"));
	overlay.OnPointerDown(pointer);
	// CANCEL and 20 UPs make 21 lines. The DOWN pushes out the oldest, CANCEL, so the count stays
	// at 21.
	EXPECT_EQ(std::ranges::count(shown, '\n'), 21);
	EXPECT_TRUE(shown.starts_with("DOWN\n") && shown.ends_with("UP\n"));
}

TEST(PointerEventOverlayTest, DistanceMarkersFollowTheDpiInGuiUnits) {
	AppSettings settings = TestApp::Quiet();
	settings.width = 3840;
	settings.height = 2160;
	TestApp app(settings);
	Device::SetDpi(320);
	DevScenes::Open(app, "PointerEvents");
	const DebugPrintClickEvents& overlay = *Scenes::FindFirst<DebugPrintClickEvents>();
	// At 320 dpi, 5 mm are 320 * 5 / 25.4 = 62.99 pixels. They are halved because this screen has
	// two pixels to a GUI unit.
	EXPECT_NEAR(overlay.mm5Pos->AnchoredPosition().y, 62.99f / 2, 0.01f);
	EXPECT_NEAR(overlay.cm1Pos->AnchoredPosition().y, 125.98f / 2, 0.01f);
	EXPECT_NEAR(overlay.inch1Pos->AnchoredPosition().y, 160, 0.01f);
}

TEST(SplitLinesTest, LinesMoveAcrossTheirDirectionAndStopAtTheLimits) {
	TestApp app;
	DevScenes::Open(app, "SplitLines");
	DevScenes::Drag(app, {400, 540}, {700, 1070});
	InputFeed::FingerUp(0);
	app.Step();
	DevScenes::Drag(app, {960, 100}, {480, 200});
	// The line ignores the sideways part of the drag and stops at 0.8 * 1080 = 864 instead of
	// 1070. The other line ends at 480 / 1920 = 0.25.
	EXPECT_TRUE(Near(dynamic_cast<RectTransform&>(DevScenes::Find("QuadHorizontal")).AnchoredPosition(), {0, 864}));
	EXPECT_LT(Distance(GUISplitController::instance()->QuadRatios(), {0.25f, 0.8f}), 1e-4f);
}

TEST(SplitLinesTest, ANarrowerScreenClampsAVerticalLineAtOnce) {
	AppSettings settings = TestApp::Quiet();
	settings.width = 1440;
	TestApp app(settings);
	const Ref<RectTransform> rect = RectTransform::New("line"), destroyed = RectTransform::New("destroyed");
	rect->SetAnchoredPosition({1900, 0});
	rect->Add<GUISplitLine>().dragMode = GUISplitLine::SplitDragMode::Vertical;
	destroyed->Add<GUISplitLine>();
	app.Step();
	EXPECT_FLOAT_EQ(rect->AnchoredPosition().x, 1536); // the screen counts as 1920 wide until it is measured
	// The resize below must cope with a line that no longer exists. The remaining one moves to 0.8
	// * 1440 = 1152.
	DestroyNow(*destroyed);
	ScreenResizer::UpdateScreenResizing();
	EXPECT_FLOAT_EQ(rect->AnchoredPosition().x, 1152);
}
