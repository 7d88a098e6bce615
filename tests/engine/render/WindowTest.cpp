#include "engine/frame/Schedule.h"
#include "engine/render/Graphics.h"
#include "engine/render/ScreenBuffer.h"
#include "engine/resources/Scenes.h"
#include "support/RenderPath.h"
#include "support/TestApp.h"
#include "support/VirtualDisplay.h"

#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <memory>
#include <thread>

static AppSettings Drawing(bool inWindow) {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	settings.window = inWindow;
	return settings;
}

// A window on that display, five sixths of its size.
static std::unique_ptr<TestApp> OpenWindow(const VirtualDisplay& display) {
	setenv("DISPLAY", display.Name().c_str(), 1);
	setenv("SDL_VIDEODRIVER", "x11", 1);
	auto app = std::make_unique<TestApp>(Drawing(true));
	setenv("SDL_VIDEODRIVER", "offscreen", 1);
	return app;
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
		const std::unique_ptr<TestApp> app = OpenWindow(display);
		EXPECT_TRUE(Graphics::Running()->HasDisplay());
		EXPECT_EQ(DrawScene(*app), offScreen);
		EXPECT_EQ(offScreen.colors[480 * 960 + 100], (Color32{204, 51, 26, 255})) << "the scene is visible";
	}
}

// The window's pixels. Mesa keeps them after they have been presented.
static Pixels ReadWindow(int width, int height) {
	Pixels window{width, height, std::vector<Color32>(size_t(width) * height)};
	glBindFramebuffer(GL_FRAMEBUFFER, 0);
	glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, window.colors.data());
	return window;
}

// Runs in real time, with frames that take far too long on any machine.
static void RunSlowly(int frames) {
	const auto delay = [frames, count = 0]() mutable {
		std::this_thread::sleep_for(std::chrono::milliseconds(50));
		if (++count == frames) App::Running().Quit();
	};
	EveryFrames(1, delay, FrameStep::End);
	App::Running().Run();
}

TEST(WindowTest, OnlyASoftwareRasterizerThatIsTooSlowDrawsFewerLinesAndStretchesThem) {
	const VirtualDisplay display({1536, 1024}); // a window of 1280 x 720
	if (display.Name().empty()) GTEST_SKIP() << "Xvfb is not installed";
	for (const RenderPath path : {RenderPath::Software, RenderPath::Gpu}) {
		const ForcedRenderPath forced(path);
		const std::unique_ptr<TestApp> app = OpenWindow(display);
		DrawScene(*app);
		const Pixels before = ReadWindow(1280, 720);
		RunSlowly(25);
		EXPECT_EQ(Graphics::Running()->Resolution().y, path == RenderPath::Software ? 540 : 720);
		const Pixels after = ReadWindow(1280, 720);
		int differing = 0;
		for (size_t i = 0; i < after.colors.size(); i++)
			differing += std::abs(after.colors[i].r - before.colors[i].r) > 60;
		EXPECT_LT(differing, path == RenderPath::Software ? 5000 : 1) << "only edges are softer";
		EXPECT_EQ(Graphics::Running()->Read(), before) << "a screenshot is sharp";
	}
}

TEST(WindowTest, OnlyAGpuMultisamplesAndNotAbove1440Lines) {
	const struct {
		RenderPath path;
		int lines, samples;
	} cases[] = {{RenderPath::Software, 720, 0}, {RenderPath::Gpu, 1440, 4}, {RenderPath::Gpu, 2160, 0}};
	for (const auto& [path, lines, expected] : cases) {
		const ForcedRenderPath forced(path);
		const TestApp app(Drawing(false));
		const ScreenBuffer screen({64, lines});
		int samples = 0;
		glBindFramebuffer(GL_FRAMEBUFFER, screen.Target());
		glGetIntegerv(GL_SAMPLES, &samples);
		EXPECT_EQ(samples, expected) << lines;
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
