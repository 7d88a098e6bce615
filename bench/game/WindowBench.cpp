// The fight with the hexagon boss in a window of 1920 x 1080 on a virtual display, in real time and without a GPU. The
// frames show the same 8 seconds of it, however long they take. To see how fewer cores fare:
//
//     taskset -c 0,1 ./check bench window
#include "engine/platform/Platform.h"
#include "engine/render/Graphics.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic_Base.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"
#include "support/VirtualDisplay.h"

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>
#include <ctime>

namespace {
enum class Resolution { Full, Lowest, Dynamic };

void Resize(int width, int height) {
	SDL_SetWindowSize(SDL_GL_GetCurrentWindow(), width, height);
	Platform::PumpEvents();
}

void WindowFrame(benchmark::State& state, Resolution resolution) {
	constexpr double FRAMES_PER_SECOND = 60;
	const VirtualDisplay display({1920, 1080});
	setenv("DISPLAY", display.Name().c_str(), 1);
	setenv("SDL_VIDEODRIVER", "x11", 1);
	AppSettings settings = TestApp::Quiet();
	settings.window = settings.draw = true;
	TestApp app(settings);
	SDL_SetWindowPosition(SDL_GL_GetCurrentWindow(), 0, 0);
	Resize(320, 180); // until the fight begins
	const GameWorld world(app);
	StageRun run(app, {.level = LevelSetups::SalderrunLevelName, .stage = 14});
	run.FlyUntil([] { return Logic_Base::curLevelState() == Logic_Base::BossMode::BossBattle; });
	Resize(1920, 1080);

	Graphics& graphics = *Graphics::Running();
	const auto runFrame = [&] {
		const auto start = std::chrono::steady_clock::now();
		if (!run.Step()) state.SkipWithError("the fight ended early");
		const std::chrono::duration<double> work = std::chrono::steady_clock::now() - start;
		if (resolution == Resolution::Dynamic) graphics.AdaptResolution(work.count(), 1 / FRAMES_PER_SECOND);
		if (resolution == Resolution::Lowest) graphics.AdaptResolution(1000, 1);
		Platform::Pace(FRAMES_PER_SECOND);
	};
	for (int i = 0; i < 60; i++) runFrame(); // until the resolution has settled

	const std::clock_t cpuStart = std::clock();
	double lines = 0;
	for (auto _ : state) {
		runFrame();
		lines += graphics.Resolution().y;
	}
	using benchmark::Counter;
	const double cpu = 1000.0 * double(std::clock() - cpuStart) / CLOCKS_PER_SEC;
	state.counters["fps"] = Counter(double(state.iterations()), Counter::kIsRate);
	state.counters["lines"] = Counter(lines, Counter::kAvgIterations);
	state.counters["ms_all_threads"] = Counter(cpu, Counter::kAvgIterations);
	setenv("SDL_VIDEODRIVER", "offscreen", 1);
}
} // namespace

static void Window(benchmark::internal::Benchmark* benchmark) {
	benchmark->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(480);
}
BENCHMARK_CAPTURE(WindowFrame, full, Resolution::Full)->Name("game/window/1080 lines")->Apply(Window);
BENCHMARK_CAPTURE(WindowFrame, lowest, Resolution::Lowest)->Name("game/window/540 lines")->Apply(Window);
BENCHMARK_CAPTURE(WindowFrame, dynamic, Resolution::Dynamic)->Name("game/window/dynamic")->Apply(Window);
