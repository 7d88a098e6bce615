/*
 * Runs the developer menu scene to check how it fades, how a button leads to the next scene and
 * where the marks on a button lie. The fixture opens the scene anew for each test and keeps the
 * panel's instance. Tests that press or choose something first step 20 frames, which is longer
 * than the fade-in.
 */
#include "devtools/DeveloperMenu.h"
#include "engine/resources/Scenes.h"
#include "game/startup/Loaders.h"
#include "support/GameDevScenes.h"

#include <gtest/gtest.h>

namespace {
struct DeveloperMenuTest : testing::Test {
	TestApp app;
	Ref<MainMenuPanel> menu;

	DeveloperMenuTest() {
		DevScenes::Open(app, "Menu");
		menu = MainMenuPanel::instance();
	}
};
} // namespace

TEST_F(DeveloperMenuTest, FadesInWithinAFifthOfASecondAndOnlyWhileTimePasses) {
	const float fade = menu->currentFade;
	// These 30 frames pass no time, so a fade counted in frames would show here.
	app.Step(30, 0);
	EXPECT_EQ(menu->currentFade, fade);
	app.Step(6);
	EXPECT_GT(menu->currentFade, 0);
	app.Step(6);
	EXPECT_EQ(menu->currentFade, 0);
}

TEST_F(DeveloperMenuTest, ItsButtonLeadsToTheGame) {
	app.Step(20);
	DevScenes::Tap(app, "Pellucor");
	EXPECT_TRUE(app.StepUntil([] { return Scenes::IsLoaded("Main_Panels"); }));
}

TEST_F(DeveloperMenuTest, ASecondChoiceContinuesTheFadeAndWins) {
	app.Step(20);
	MainMenuPanel::OnLoadGame("First");
	app.Step(5);
	const float fade = menu->currentFade;
	MainMenuPanel::OnLoadGame("Second");
	// No frame runs between the two calls, so the second choice itself must move the fade on
	// instead of restarting it.
	EXPECT_GT(menu->currentFade, fade);
	ASSERT_TRUE(app.StepUntil([&] { return !Alive(menu->rootButtons); }, 0.15));
	EXPECT_EQ(GameLoader::NextGameNameToLoad(), "");
	app.Step();
	EXPECT_EQ(GameLoader::NextGameNameToLoad(), "Second");
}

TEST_F(DeveloperMenuTest, MarksLieInNineSlotsAcrossTheButton) {
	ASSERT_EQ(menu->images.size(), 3u);
	const Image& splineTrack = *menu->images[2]; // bit 7, in a cell of 560 x 200
	// Nine slots of 60 fill the 540 that remain of 560 after a margin of 10 on both sides, so bit
	// 7 starts at 10 + 420 = 430.
	EXPECT_TRUE(Near(splineTrack.Rectangle().AnchoredPosition(), {10 + 7 * 60, 0}));
	EXPECT_TRUE(Near(splineTrack.Rectangle().Size(), {52, 100}));
	EXPECT_EQ(ToColor32(splineTrack.color), (Color32{169, 130, 27, 255}));

	RectTransform& row = MainMenuPanel::createHorizontalGroup(DevScenes::Find("Pellucor"));
	const Ref<RectTransform> child = RectTransform::New("child", &row);
	app.Step();
	EXPECT_TRUE(Near(child->Size(), {540, 180}));
}
