// From the menu into art mode and back, by touch.
#include "engine/canvas/RectTransform.h"
#include "engine/input/InputFeed.h"
#include "engine/render/Camera.h"
#include "engine/resources/Scenes.h"
#include "game/player/Player.h"
#include "persistence/GameRuntimeSetup.h"
#include "support/TestApp.h"
#include "ui/controls/UIControlSlider.h"
#include "ui/hud/GUI_ZenHUD.h"
#include "ui/screens/PanelManager.h"

#include <gtest/gtest.h>

struct ArtModeTest : testing::Test {
	TestApp app;

	ArtModeTest() {
		Scenes::Load("First", false);
		Wait("mainmenu");
	}
	void Wait(std::string_view panel) {
		for (int i = 0; i < 1200 && !PanelManager::IsShowingPanel(panel); i++) app.Step();
		ASSERT_TRUE(PanelManager::IsShowingPanel(panel)) << panel;
		app.Step(30); // buttons take clicks once they are fully there
	}
	static RectTransform& Find(const SceneObject& root, std::string_view name) {
		if (root.name == name) return dynamic_cast<RectTransform&>(const_cast<SceneObject&>(root));
		for (const Ref<SceneObject>& child : root.Children())
			if (RectTransform& found = Find(*child, name); &found != &Nothing()) return found;
		return Nothing();
	}
	static RectTransform& Nothing() {
		static const Ref<RectTransform> nothing = RectTransform::NewAsleep("nothing");
		return *nothing;
	}
	static RectTransform& OnPage(std::string_view name) {
		const SceneObject* root = &GUI_ZenHUD::instance()->Owner();
		while (root->Parent()) root = root->Parent();
		return Find(*root, name);
	}
	// A point of the rectangle, as fractions, on the screen.
	static Vec2 PointOf(std::string_view name, Vec2 part = {0.5f, 0.5f}) {
		const RectTransform& rect = OnPage(name);
		const Rect local = rect.LocalRect();
		const Vec3 world = TransformPoint(rect.ToWorld(), {local.x + local.w * part.x, local.y + local.h * part.y, 0});
		const Vec3 screen = GameRuntimeSetup::guiCamera()->ToScreen(world);
		return {screen.x, screen.y};
	}
	void Touch(std::string_view name, Vec2 part = {0.5f, 0.5f}) {
		InputFeed::FingerDown(0, PointOf(name, part));
		app.Step(2);
		InputFeed::FingerUp(0);
		app.Step(2);
	}
	static bool IsBarThere() { return OnPage("Bar").AnchoredPosition().y > 0; }
};

TEST_F(ArtModeTest, FliesByTwoSlidersAndComesBack) {
	Touch("ArtMode");
	Wait("zenhud");
	const UIControlSlider& speed = *OnPage("Speed").Find<UIControlSlider>();
	EXPECT_NEAR(speed.Value01(), 0.2f, 1e-5f);
	app.Step(120);
	EXPECT_NEAR(Player::CurSpeed(), 48, 0.5f);

	Touch("Speed", {0.9f, 0.5f});
	EXPECT_NEAR(speed.Value01(), 0.9f, 0.01f);
	app.Step(60 * 10);
	EXPECT_NEAR(Player::CurSpeed(), 10 + 190 * 0.9f, 2);

	Touch("Exit");
	Wait("mainmenu");
}

TEST_F(ArtModeTest, TheBarLeavesWhenNobodyTouchesIt) {
	Touch("ArtMode");
	Wait("zenhud");
	app.Step(100);
	Touch("Turns", {0.5f, 0.5f}); // three more seconds from here
	app.Step(60 * 2 + 30);
	EXPECT_TRUE(IsBarThere());
	app.Step(60);
	EXPECT_FALSE(IsBarThere());

	// Left with the bar away, it stands in its place the next time.
	Touch("Exit");
	Wait("mainmenu");
	Touch("ArtMode");
	Wait("zenhud");
	EXPECT_TRUE(IsBarThere());
	EXPECT_EQ(OnPage("Bar").AnchoredPosition().y, 40);
	Touch("Toggle");
	app.Step(15); // it slides
	EXPECT_FALSE(IsBarThere());
	Touch("Toggle");
	app.Step(15);
	EXPECT_TRUE(IsBarThere());
}
