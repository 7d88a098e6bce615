/*
 * Opens each developer scene in an off-screen engine and checks that its own tools draw something,
 * then adds placeholder classes to bare objects to see whether those objects live on. The scene
 * test depends on its order: let the scene run, press the start button where one is listed, hide
 * the captions and buttons, step again and only then read the frame. What still differs from the
 * background then comes from the scene itself.
 */
#include "DrawingApp.h"
#include "engine/canvas/Text.h"
#include "engine/objects/SceneObject.h"
#include "support/GameDevScenes.h"
#include "ui/controls/UIControlButton.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>

// Hides what would be drawn even if the scene's tools didn't work: its title, notes, other captions and buttons.
static void HideCaptionsAndButtons(bool keepContent) {
	const SceneObject& screen = DevScenes::Find("Screen");
	for (Text* text : screen.AllBelow<Text>())
		if (!keepContent || text->Owner().name == "Title" || text->Owner().name == "Note") text->SetEnabled(false);
	for (UIControlButton* button : screen.AllBelow<UIControlButton>())
		if (!keepContent || button->Owner().Parent() == &screen) button->Owner().SetActive(false);
}

TEST(DevScenesTest, EveryOneRunsAndDrawsWithoutAnUnexpectedError) {
	const std::vector<std::string> names = DevScenes::Names();
	ASSERT_GE(names.size(), 17u);
	const std::map<std::string, std::string> startButtons = {{"FontBaker", "Render"}, {"WordBaker", "Bake"}};
	for (const std::string& name : names) {
		SCOPED_TRACE(name);
		DrawingApp app;
		DevScenes::Open(app, name);
		app.Step(100);
		if (startButtons.contains(name)) DevScenes::Tap(app, startButtons.at(name));
		HideCaptionsAndButtons(name == "Menu" || name == "Status"); // these two consist of nothing else
		app.Step(5);
		const std::vector<Color32> frame = Graphics::Running()->Read().colors;
		// The last pixel stands for the background and only green is compared. With a background
		// green of 20, a pixel needs more than 28 or less than 12 to count as lit.
		const auto isLit = [&](Color32 color) { return std::abs(color.g - frame.back().g) > 8; };
		EXPECT_GT(std::ranges::count_if(frame, isLit), 50) << "the screen is blank";
	}
}

TEST(DevScenesTest, PlaceholdersSurviveAnEmptySceneOrRemoveTheirObject) {
	TestApp app;
	for (const std::string_view name :
		 {"Framerate", "FrameTimer_Renderer", "debug_LaserGrid", "debug_quad_stretcher", "debug_cullertypes",
		  "debug_FastGammaHack", "debug_gizmoUpdateMover", "debug_gizmoUpdatePingpong", "debug_gizmoUpdateRoller",
		  "DeviceInfoPrinter", "FPSRootMenu", "GUI_ShowCurrentRaycastAreas", "UIFrameTimerGizmo",
		  "debugCameraScreenFaker", "debugPauseState"}) {
		const Ref<SceneObject> object = SceneObject::New();
		ASSERT_TRUE(Class::Find(name)) << name;
		object->Add(*Class::Find(name));
		app.Step(2);
		// Only "Framerate" and "FrameTimer_Renderer" start with "Frame", so their objects must be
		// gone after two frames. "UIFrameTimerGizmo" has the word further in and must survive.
		EXPECT_EQ(Alive(object), !name.starts_with("Frame")) << name;
	}
}
