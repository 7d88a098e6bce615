#include "engine/frame/Clock.h"
#include "engine/frame/Schedule.h"
#include "engine/objects/Describe.h"
#include "support/TestApp.h"

#include <SDL.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <functional>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;

static std::vector<std::string> callLog;

namespace {
class Sleeper : public Component {
	COMPONENT(Sleeper, Component)
};
DESCRIBE(Sleeper, (), ())
} // namespace

static Routine Count(Ref<Component>, int steps, bool late) {
	for (int i = 1; i <= steps; i++) {
		callLog.push_back((late ? "late " : "step ") + std::to_string(i));
		if (late)
			co_await EndOfFrame();
		else
			co_await NextFrame();
	}
	throw std::runtime_error("done counting");
}

namespace {
struct ScheduleTest : testing::Test {
	TestApp app;
	Sleeper& owner = SceneObject::New("owner")->Add<Sleeper>();
	ScheduleTest() { callLog.clear(); }
	std::vector<std::string> Next() {
		callLog.clear();
		app.Step();
		return callLog;
	}
};
} // namespace

TEST_F(ScheduleTest, RoutinesStepOnceAFrameAndEndWithTheirOwner) {
	app.ExpectError("done counting");
	StartRoutine(owner, Count(&owner, 2, false));
	EXPECT_THAT(callLog, ElementsAre("step 1"));
	EXPECT_THAT(Next(), ElementsAre("step 2"));
	EXPECT_THAT(Next(), ElementsAre());
	EXPECT_EQ(app.Errors().size(), 1u);

	StartRoutine(owner, Count(&owner, 9, true));
	EXPECT_THAT(Next(), ElementsAre("late 2"));
	Handle stopped = StartRoutine(owner, Count(&owner, 9, false));
	stopped.Stop();
	EXPECT_THAT(Next(), ElementsAre("late 3"));
	owner.Owner().SetActive(false);
	EXPECT_THAT(Next(), ElementsAre());
}

TEST_F(ScheduleTest, CallsComeInTheirFrame) {
	AfterFrames(0, [] { callLog.push_back("now"); });
	EXPECT_THAT(callLog, ElementsAre("now"));
	AfterFrames(2, [] { callLog.push_back("second"); });
	Handle every = EveryFrames(
		2,
		[&] {
			callLog.push_back("every");
			if (Clock::Frame() > 3) every.Stop();
		},
		FrameStep::End);
	EXPECT_THAT(Next(), ElementsAre());
	EXPECT_THAT(Next(), ElementsAre("second", "every"));
	EXPECT_THAT(Next(), ElementsAre());
	EXPECT_THAT(Next(), ElementsAre("every"));
	Next();
	EXPECT_THAT(Next(), ElementsAre());
}

TEST_F(ScheduleTest, TweensReachTheirEndOnce) {
	std::vector<float> parts;
	int ends = 0;
	Tween(0.5f, [&](float part) { parts.push_back(part); }, [&] { ends++; });
	app.Step(3, 0.25);
	EXPECT_THAT(parts, ElementsAre(0.5f, 1));
	EXPECT_EQ(ends, 1);
}

static Routine RepeatAtFrameEnd() {
	callLog.push_back("routine");
	co_await EndOfFrame();
	StartRoutine(RepeatAtFrameEnd());
}

TEST_F(ScheduleTest, WorkThatRestartsItselfRunsOnceAFrame) {
	std::function<void()> pulse = [&] {
		callLog.push_back("tween");
		Tween(0, [](float) {}, pulse);
	};
	pulse();
	StartRoutine(RepeatAtFrameEnd());
	for (int frame = 0; frame < 3; frame++) EXPECT_THAT(Next(), ElementsAre("tween", "routine"));
}

TEST_F(ScheduleTest, PauseIsSentOnceAndStopsTheFrames) {
	App::SetDriver([] { callLog.push_back("frame"); },
				   [](bool paused) { callLog.push_back(paused ? "pause" : "resume"); });
	App::Running().Pause(true);
	App::Running().Pause(true);
	EXPECT_THAT(callLog, ElementsAre("pause"));
	EXPECT_THAT(Next(), ElementsAre());
	const double now = Clock::Now();
	app.Step(1, 3600);
	EXPECT_EQ(Clock::Now(), now + 3600) << "the world goes on";
	App::Running().Pause(false);
	EXPECT_THAT(callLog, ElementsAre("resume"));
	EXPECT_THAT(Next(), ElementsAre("frame"));
}

TEST_F(ScheduleTest, ASignalEndsTheLoopBeforeTheNextFrame) {
	App::SetDriver([] { callLog.push_back("frame"); }, [](bool) {});
	AfterFrames(2, [] {
		std::raise(SIGPIPE); // a log line that nothing reads doesn't quit
		std::raise(SIGTERM);
	});
	App::Running().Run();
	EXPECT_THAT(callLog, ElementsAre("frame", "frame"));
}

TEST_F(ScheduleTest, HidingTheWindowPausesAndClosingItQuits) {
	static const auto push = [](Uint32 type, Uint8 windowEvent = 0) {
		SDL_Event event{.type = type};
		if (windowEvent) event.window.event = windowEvent;
		SDL_PushEvent(&event);
	};
	App::SetDriver(
		[] {
			callLog.push_back("frame");
			callLog.size() == 1 ? push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_MINIMIZED) : push(SDL_QUIT);
		},
		[](bool paused) {
			callLog.push_back(paused ? "pause" : "resume");
			if (callLog.size() == 2) push(SDL_WINDOWEVENT, SDL_WINDOWEVENT_RESTORED);
		});
	App::Running().Run();
	EXPECT_THAT(callLog, ElementsAre("frame", "pause", "resume", "frame"));
}

TEST(AppTest, TheDateCatchesUpAfterTheMachineHasSlept) {
	constexpr double NIGHT = 8 * 3600;
	AppSettings settings = TestApp::Quiet();
	settings.utc = 0;
	TestApp app(settings);
	const double start = Clock::Utc();
	Clock::SetUtc(start - NIGHT); // what a sleep does, compared with the system clock
	AfterFrames(1, [] { App::Running().Quit(); });
	App::Running().Run();
	EXPECT_GT(Clock::Utc(), start - NIGHT / 2);
}

TEST(AppTest, APausedGameIsToldOfItsEnd) {
	callLog.clear();
	{
		const TestApp app;
		App::SetDriver([] {}, [](bool) { callLog.push_back(App::Running().IsEnding() ? "end" : "pause"); });
		App::Running().Pause(true);
	}
	EXPECT_THAT(callLog, ElementsAre("pause", "end"));
}

// Xlib does so when the X server has ended.
TEST(AppTest, TheGameSavesWhenALibraryEndsTheProgram) {
	const auto play = [] {
		App app(TestApp::Quiet());
		App::SetDriver([] { std::exit(5); }, [](bool) { std::fputs("saved", stderr); });
		app.Run();
	};
	EXPECT_EXIT(play(), testing::ExitedWithCode(5), "^saved$");
}
