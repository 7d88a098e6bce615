#include "engine/frame/App.h"

#include "engine/base/Log.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/canvas/Canvas.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Schedule.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Lifecycle.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Scenes.h"

#include <chrono>
#include <stdexcept>
#include <thread>

struct App::Parts {
};

struct Driver {
	void (*update)() = [] {};
	void (*pause)(bool) = [](bool) {};
};

static App* running_ = nullptr;

App::App(AppSettings settings) : settings_(std::move(settings)) {
	if (running_) throw std::logic_error("there is an App already");
	running_ = this;
	PerApp<Lifecycle>(); // made first, so it goes last
	if (!settings_.assets.empty()) Resources::SetRoot(settings_.assets);
	using namespace std::chrono;
	Clock::SetUtc(settings_.utc > 0 ? settings_.utc : duration<double>(system_clock::now().time_since_epoch()).count());
	Random::Seed(int(settings_.seed));
	Input::SetMotion(settings_.motion);
	parts_ = std::make_unique<Parts>();
	if (!settings_.scene.empty()) Scenes::Load(settings_.scene, false);
}

App::~App() {
	Pause(true);
	Lifecycle::Get().EndAll();
	DropPerApp();
	parts_.reset();
	running_ = nullptr;
}

App& App::Running() {
	if (!running_) throw std::logic_error("there is no App");
	return *running_;
}

const AppSettings& App::Settings() { return Running().settings_; }

void App::SetDriver(void (*update)(), void (*pause)(bool)) { PerApp<Driver>() = {update, pause}; }

void App::Quit() { quit_ = true; }

void App::Pause(bool paused) {
	if (paused == paused_) return;
	paused_ = paused;
	try {
		PerApp<Driver>().pause(paused);
	} catch (const std::exception& error) {
		Log::Error(error.what(), "pausing");
	}
}

void App::Step(double seconds) {
	if (paused_) return;
	Lifecycle& life = Lifecycle::Get();
	Clock::Step(seconds);
	Scenes::RunRequests();
	InputFeed::BeginFrame();

	life.RunStarts();
	try {
		PerApp<Driver>().update();
	} catch (const std::exception& error) {
		Log::Error(error.what(), "the frame's driver");
	}
	life.RunFrames();
	RunScheduled(FrameStep::Update);
	life.RunLateFrames();
	RunScheduled(FrameStep::Late);
	RunTweens();
	Canvas::RebuildAll();

	RunScheduled(FrameStep::End);
	life.EndLeaving();
}

void App::Run() {
	using namespace std::chrono;
	auto last = steady_clock::now();
	while (!quit_) {
		const auto now = steady_clock::now();
		Step(duration<double>(now - last).count());
		last = now;
		std::this_thread::sleep_until(now + duration<double>(Clock::FrameTime()));
	}
	Pause(true);
}
