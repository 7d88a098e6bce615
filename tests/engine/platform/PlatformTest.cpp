#include "engine/platform/Platform.h"

#include "engine/base/PerApp.h"
#include "engine/input/InputFeed.h"
#include "engine/input/Touch.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <chrono>

namespace {
class PlatformTest : public testing::Test {
protected:
	PlatformTest() {
		SDL_Init(SDL_INIT_VIDEO);
		window = SDL_CreateWindow("test", 0, 0, 960, 720, 0); // black bars of 90 above and below
		Frame();
	}
	~PlatformTest() override {
		DropPerApp();
		SDL_DestroyWindow(window);
		SDL_Quit();
	}
	void Frame() {
		Platform::PumpEvents({1920, 1080});
		InputFeed::BeginFrame();
	}
	void Mouse(Uint32 type, int x, int y, Uint8 button = SDL_BUTTON_LEFT) {
		SDL_Event event{.type = type};
		if (type == SDL_MOUSEMOTION) {
			event.motion.windowID = SDL_GetWindowID(window);
			event.motion.x = x;
			event.motion.y = y;
		} else
			event.button.button = button;
		SDL_PushEvent(&event);
	}

	SDL_Window* window;
};
}

TEST_F(PlatformTest, TheFreeMouseIsAFingerOnTheGamesScreen) {
	Mouse(SDL_MOUSEMOTION, 480, 90);
	Mouse(SDL_MOUSEBUTTONDOWN, 480, 90);
	Frame();
	ASSERT_EQ(Touches().size(), 1u);
	EXPECT_EQ(Touches()[0].phase, Touch::Began);
	EXPECT_TRUE(Near(Touches()[0].position, {960, 1080}));
	Mouse(SDL_MOUSEMOTION, 0, 630);
	Frame();
	EXPECT_EQ(Touches()[0].phase, Touch::Moved);
	EXPECT_TRUE(Near(Touches()[0].position, {0, 0}));
	EXPECT_TRUE(Near(Touches()[0].delta, {-960, -1080}));
	Mouse(SDL_MOUSEBUTTONUP, 0, 630);
	Frame();
	EXPECT_EQ(Touches()[0].phase, Touch::Ended);
	Frame();
	EXPECT_TRUE(Touches().empty());
}

TEST_F(PlatformTest, BothButtonsOfACapturedMouseAreTwoFingers) {
	Input::SetFirePoints({100, 200}, {1800, 200});
	Input::CapturePointer(true);
	Mouse(SDL_MOUSEBUTTONDOWN, 0, 0, SDL_BUTTON_LEFT);
	Mouse(SDL_MOUSEBUTTONDOWN, 0, 0, SDL_BUTTON_RIGHT);
	Frame();
	ASSERT_EQ(Touches().size(), 2u);
	EXPECT_TRUE(Near(Touches()[0].position, {100, 200}));
	EXPECT_TRUE(Near(Touches()[1].position, {1800, 200}));
	EXPECT_NE(Touches()[0].finger, Touches()[1].finger);
	Input::CapturePointer(false); // a pause takes the fingers away
	Frame();
	ASSERT_EQ(Touches().size(), 2u);
	EXPECT_EQ(Touches()[0].phase, Touch::Cancelled);
}

TEST_F(PlatformTest, ClosingAndHidingAreReported) {
	Mouse(SDL_MOUSEBUTTONDOWN, 0, 0);
	Frame();
	SDL_Event hidden{.type = SDL_WINDOWEVENT};
	hidden.window.event = SDL_WINDOWEVENT_MINIMIZED;
	SDL_PushEvent(&hidden);
	Frame();
	EXPECT_TRUE(Platform::IsHidden());
	EXPECT_FALSE(Platform::WantsToQuit());
	ASSERT_EQ(Touches().size(), 1u);
	EXPECT_EQ(Touches()[0].phase, Touch::Cancelled) << "its release would never be heard";
	Mouse(SDL_MOUSEBUTTONDOWN, 0, 0);
	Frame();
	EXPECT_EQ(Touches()[0].phase, Touch::Began);
	SDL_Event quit{.type = SDL_QUIT};
	SDL_PushEvent(&quit);
	Frame();
	EXPECT_TRUE(Platform::WantsToQuit());
}

TEST_F(PlatformTest, PicturesKeepTheirPace) {
	const auto start = std::chrono::steady_clock::now();
	for (int i = 0; i < 31; i++) Platform::Pace(100);
	const std::chrono::duration<double> passed = std::chrono::steady_clock::now() - start;
	EXPECT_GE(passed.count(), 0.29);
}
