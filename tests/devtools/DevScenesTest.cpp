#include "DrawingApp.h"
#include "engine/objects/SceneObject.h"
#include "support/GameDevScenes.h"

#include <gtest/gtest.h>

#include <set>

TEST(DevScenesTest, EveryOneRunsAndDrawsWithoutAnUnexpectedError) {
	const std::vector<std::string> names = DevScenes::Names();
	ASSERT_GE(names.size(), 17u);
	for (const std::string& name : names) {
		SCOPED_TRACE(name);
		DrawingApp app;
		DevScenes::Open(app, name);
		app.Step(100);
		std::set<int> greens;
		for (const Color32 color : Graphics::Running()->Read().colors) greens.insert(color.g);
		EXPECT_GT(greens.size(), 20u) << "the screen is blank";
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
		EXPECT_EQ(Alive(object), !name.starts_with("Frame")) << name;
	}
}
