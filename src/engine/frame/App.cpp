#include "engine/frame/App.h"

#include "engine/audio/Audio.h"
#include "engine/base/PerApp.h"
#include "engine/base/Random.h"
#include "engine/canvas/Canvas.h"
#include "engine/frame/Clock.h"
#include "engine/frame/Schedule.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Lifecycle.h"
#include "engine/platform/Platform.h"
#include "engine/platform/Screen.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Resources.h"
#include "engine/resources/Scenes.h"

#include <chrono>
#include <stdexcept>

struct App::Impl {
	std::unique_ptr<Graphics> graphics; // null when nothing is drawn
};

namespace {
struct Driver {
	void (*update)() = [] {};
	void (*pause)(bool) = [](bool) {};
};
}

static App* running_ = nullptr;

App::App(AppSettings settings) : settings_(std::move(settings)) {
	if (running_) throw std::logic_error("an App already exists");
	running_ = this;
	PerApp<Lifecycle>(); // created first, so destroyed last
	if (!settings_.assets.empty()) Resources::SetRoot(settings_.assets);
	using namespace std::chrono;
	Clock::SetUtc(settings_.utc > 0 ? settings_.utc : duration<double>(system_clock::now().time_since_epoch()).count());
	Random::Seed(int(settings_.seed));
	Input::SetMotion(settings_.motion);
	Screen::SetSize(settings_.width, settings_.height);
	impl_ = std::make_unique<Impl>();
	if (settings_.draw)
		impl_->graphics = std::make_unique<Graphics>(settings_.width, settings_.height, settings_.window, "Pellucor");
	Audio::Open(settings_.sound ? Audio::Output::Speakers : Audio::Output::None);
	if (!settings_.scene.empty()) Scenes::Load(settings_.scene, false);
}

App::~App() {
	Pause(true);
	Lifecycle::Get().EndAll();
	Resources::EndTemplates();
	DropPerApp();
	impl_.reset();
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
	Audio::Pause(paused);
	Guarded("pausing", [&] { PerApp<Driver>().pause(paused); });
}

void App::Step(double seconds) {
	if (paused_) return Clock::Wait(seconds);
	Lifecycle& life = Lifecycle::Get();
	Clock::Step(seconds);
	Scenes::RunRequests();
	InputFeed::BeginFrame();

	life.RunStarts();
	Guarded("the frame's driver", [] { PerApp<Driver>().update(); });
	life.RunFrames();
	RunScheduled(FrameStep::Update);
	life.RunLateFrames();
	RunScheduled(FrameStep::Late);
	RunTweens();
	Canvas::RebuildAll();
	if (impl_->graphics) impl_->graphics->DrawFrame();

	RunScheduled(FrameStep::End);
	life.EndLeaving();
	Audio::Update(seconds);
	if (impl_->graphics) impl_->graphics->Present();
}

void App::Run() {
	using namespace std::chrono;
	const Int2 screen{settings_.width, settings_.height};
	auto last = steady_clock::now();
	while (true) {
		Platform::PumpEvents(screen);
		if (quit_ || Platform::WantsToQuit()) break;
		Pause(Platform::IsHidden());
		const auto now = steady_clock::now();
		Step(duration<double>(now - last).count());
		last = now;
		if (Scenes::IsAnyRequested()) continue; // loading starts at once, however low the frame rate
		const double frame = Clock::FrameTime();
		Platform::Pace(paused_ ? 20 : frame > 0 ? 1 / frame : 1000);
	}
	Pause(true); // gives the game a chance to save
}
