// From the menu into art mode and back, by touch.
#include "core/helpers/SceneObjects.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/RectTransform.h"
#include "engine/input/InputFeed.h"
#include "game/player/Player.h"
#include "support/GameWorld.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/controls/UIFadeAnimator.h"
#include "ui/hud/GUI_ZenHUD.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

namespace {
struct ArtModeTest : testing::Test {
	GameWorld world;
	TestApp& app = world.Engine();

	bool IsBarThere() const { return world.Element("ZenHUD/Bar").AnchoredPosition().y > 0; }
};
} // namespace

TEST_F(ArtModeTest, FliesByTwoSlidersAndComesBack) {
	world.StartArtMode().FlyFor(0.5f);
	const UIControlSlider& speed = *world.Element("ZenHUD/Speed").Find<UIControlSlider>();
	EXPECT_NEAR(speed.Value01(), 0.2f, 1e-5f);
	app.Step(120);
	EXPECT_NEAR(Player::CurSpeed(), 48, 0.5f);

	world.Tap("Speed", {0.92f, 0.5f});
	EXPECT_FLOAT_EQ(speed.Value01(), 0.9f) << "a whole number of slots";
	world.Tap("Turns", {0.52f, 0.5f});
	EXPECT_FLOAT_EQ(world.Element("ZenHUD/Turns").Find<UIControlSlider>()->Value01(), 0.5f);
	app.Step(60 * 10);
	EXPECT_NEAR(Player::CurSpeed(), 10 + 190 * 0.9f, 0.5f);

	world.Tap("Exit");
	world.WaitForPanel("mainmenu");
}

TEST_F(ArtModeTest, ExitOpensTheMenuAtOnceAtAnySpeed) {
	world.StartArtMode().Tap("Speed", {0, 0.5f}).FlyFor(10).Tap("Toggle").Tap("Exit");
	EXPECT_TRUE(PanelManager::IsShowingPanel("mainmenu"));
	world.Tap("MainMenu/Config").FlyFor(4);
	EXPECT_TRUE(PanelManager::IsShowingPanel("config")) << "the menu's first bit must not open the menu again";
	EXPECT_NEAR(Player::CurSpeed(), 20, 0.5f);
}

TEST_F(ArtModeTest, TheBarComesBackWithItsSlotsAtTheirFinalPower) {
	world.StartArtMode().FlyFor(0.5f);
	world.Tap("Toggle").FlyFor(0.5f);
	UIControlSlider& speed = *world.Element("ZenHUD/Speed").Find<UIControlSlider>();
	speed.ForceSetValues(0);
	world.Tap("Toggle");
	const UIFadeAnimator& firstSlot = *GetComponentsInChildrenOnly<UIFadeAnimator>(speed.Owner(), true).at(0);
	EXPECT_TRUE(firstSlot.IsVisible() && firstSlot.IsFullPower());
}

TEST_F(ArtModeTest, TheBarHidesWhenIdle) {
	world.StartArtMode().FlyFor(0.5f);
	app.Step(100);
	// Each use gives it three more seconds.
	const Vec2 slider = world.AwaitTouchPoint("Turns").value();
	const std::function<void()> uses[] = {[&] { world.Tap("Turns"); },
										  [] { InputFeed::MouseMove({960, 540}, {1, 0}); },
										  [] { InputFeed::PadStick({0.5f, 0}); },
										  [] { InputFeed::PadStick({}); },
										  [&] {
											  InputFeed::FingerDown(0, slider);
											  app.Step(60 * 2); // it may rest for longer
										  },
										  [] { InputFeed::FingerUp(0); }};
	for (const auto& use : uses) {
		use();
		app.Step(60 * 2 + 30);
		EXPECT_TRUE(IsBarThere());
	}
	app.Step(60);
	EXPECT_FALSE(IsBarThere());
	InputFeed::MouseMove({960, 540}, {1, 0});
	app.Step(30);
	EXPECT_FALSE(IsBarThere()) << "only its button shows it again";

	// After leaving with the bar hidden, the next visit shows it again.
	world.Tap("Exit");
	world.WaitForPanel("mainmenu");
	world.StartArtMode().FlyFor(0.5f);
	EXPECT_TRUE(IsBarThere());
	EXPECT_EQ(world.Element("ZenHUD/Bar").AnchoredPosition().y, 40);
	world.Tap("Toggle");
	app.Step(15); // it slides
	EXPECT_FALSE(IsBarThere());
	world.Tap("Toggle");
	app.Step(15);
	EXPECT_TRUE(IsBarThere());
}

TEST_F(ArtModeTest, ADragThatIsShorterThanAFrameCountsToItsEnd) {
	const Vec2 grip = world.StartArtMode().AwaitTouchPoint("Speed").value();
	InputFeed::FingerDown(0, grip);
	InputFeed::FingerMove(0, {grip.x, 540});
	InputFeed::FingerMove(0, {1900, 540}); // beyond the slider's end
	InputFeed::FingerUp(0);
	app.Step();
	EXPECT_EQ(world.Element("ZenHUD/Speed").Find<UIControlSlider>()->Value01(), 1);
}

TEST_F(ArtModeTest, AnIdlePointerHidesUntilItIsUsed) {
	using enum Input::Pointer;
	world.StartArtMode();
	const auto move = [&](bool byMouse) {
		if (byMouse) return InputFeed::MouseMove({400, 400}, {1, 0});
		InputFeed::KeyChange(Key::Left, true);
		app.Step();
		InputFeed::KeyChange(Key::Left, false);
	};
	for (const bool byMouse : {true, false}) {
		move(byMouse);
		app.Step(60 * 2);
		EXPECT_EQ(Input::ShownPointer(), byMouse ? Cursor : Arrow);
		app.Step(60 * 2);
		EXPECT_EQ(Input::ShownPointer(), Hidden);
	}
	InputFeed::PadStick({1, 0}); // it drifts, until the pointer is stopped by the border
	app.Step(60 * 5);
	EXPECT_EQ(Input::ShownPointer(), Hidden);
	EXPECT_FALSE(IsBarThere());
	InputFeed::PadStick({});
	app.Step();
	InputFeed::PadStick({1, 0});
	app.Step();
	EXPECT_EQ(Input::ShownPointer(), Arrow) << "a new push calls it, even there";
	InputFeed::PadStick({});
}

TEST_F(ArtModeTest, LeavingInTheMiddleOfADragLeavesNoBarBehind) {
	const Vec2 grip = world.StartArtMode().AwaitTouchPoint("Speed").value();
	InputFeed::FingerDown(0, grip);
	app.Step(2);
	GUI_ZenHUD::instance()->OnClickExitZen();
	world.WaitForPanel("mainmenu");
	InputFeed::FingerMove(0, grip + Vec2{100, 0});
	app.Step(2);
	InputFeed::FingerUp(0);
	EXPECT_FALSE(world.FlyFor(1).Element("ZenHUD").Find<Canvas>()->IsEnabled());
}
