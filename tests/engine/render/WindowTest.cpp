#include "engine/render/Graphics.h"
#include "engine/resources/Scenes.h"
#include "support/RenderPath.h"
#include "support/TestApp.h"
#include "support/VirtualDisplay.h"

#include <gtest/gtest.h>

#include <algorithm>

static AppSettings Drawing(bool inWindow) {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	settings.window = inWindow;
	return settings;
}

static Pixels DrawScene(TestApp& app) {
	Scenes::Load("../../tests/engine/render/WindowTest", false);
	app.Step(3);
	return Graphics::Running()->Read();
}

TEST(WindowTest, IsDrawnAtItsOwnResolutionLikeAnOffscreenFrameOfThatSize) {
	const VirtualDisplay display({1152, 720});
	if (display.Name().empty()) GTEST_SKIP() << "Xvfb is not installed";
	for (const RenderPath path : {RenderPath::Software, RenderPath::Gpu}) {
		const ForcedRenderPath forced(path);
		Pixels offScreen;
		{
			TestApp app(Drawing(false));
			Graphics::Running()->SetResolution({960, 540});
			offScreen = DrawScene(app);
		}
		setenv("DISPLAY", display.Name().c_str(), 1);
		setenv("SDL_VIDEODRIVER", "x11", 1);
		TestApp app(Drawing(true));
		setenv("SDL_VIDEODRIVER", "offscreen", 1);
		EXPECT_TRUE(Graphics::Running()->HasDisplay());
		EXPECT_EQ(DrawScene(app), offScreen);
		EXPECT_EQ(offScreen.colors[480 * 960 + 100], (Color32{204, 51, 26, 255})) << "the scene is visible";
	}
}

TEST(WindowTest, TextStaysSharpWhenTheResolutionGrows) {
	TestApp app(Drawing(false));
	// The share of the white caption's pixels that lie on a soft edge.
	const auto blur = [](const Pixels& frame) {
		const auto isEdge = [](Color32 c) { return c.r > 60 && c.r < 220 && c.b > c.r; };
		const auto isSolid = [](Color32 c) { return c.r >= 220; };
		return double(std::ranges::count_if(frame.colors, isEdge)) / std::ranges::count_if(frame.colors, isSolid);
	};
	const double before = blur(DrawScene(app));
	Graphics::Running()->SetResolution({3840, 2160});
	app.Step();
	EXPECT_LT(blur(Graphics::Running()->Read()), before * 0.6);
}
