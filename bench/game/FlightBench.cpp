// A flight through art mode at 1920 x 1080: what the game, its geometry and the way to the driver cost in each frame.
#include "engine/frame/App.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "support/Allocations.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdio>

using Clocks = std::chrono::steady_clock;

static double MillisecondsSince(Clocks::time_point start) {
	return std::chrono::duration<double, std::milli>(Clocks::now() - start).count();
}

// The last line of the output.
static struct Summary {
	double ours = 0, whole = 0, allocations = 0;
	int frames = 0;

	~Summary() {
		if (frames == 0) return;
		std::printf("%.1f frames a second drawn in software; the driver's share: %.2f ms a frame\n",
					1000 * frames / whole, (whole - ours) / frames);
		std::printf("flight: %.2f ms game+geometry+upload, %.1f allocations per frame\n", ours / frames,
					allocations / frames);
	}
} summary;

static void Flight(benchmark::State& state) {
	AppSettings settings;
	settings.window = settings.sound = false;
	settings.data = "/tmp";
	App app(settings);
	const auto fly = [&](int seconds) {
		for (int i = 0; i < seconds * 60; i++) app.Step(1 / 60.0);
	};
	Scenes::Load("First", false);
	fly(8);
	GameManager::StartZenmode();
	fly(30);
	Graphics& graphics = *Graphics::Running();
	graphics.DrawCameras();

	Summary sum;
	for (auto _ : state) {
		const auto start = Clocks::now();
		const size_t before = Allocations();
		app.Step(1 / 60.0);
		const double game = MillisecondsSince(start);
		sum.allocations += double(Allocations() - before); // the driver has its own
		graphics.DrawCameras();
		graphics.Finish();
		sum.ours += game + graphics.LastFrame().preparing * 1000;
		sum.whole += MillisecondsSince(start);
		sum.frames++;
	}
	state.counters["ours_ms"] = sum.ours / sum.frames;
	state.counters["allocations"] = sum.allocations / sum.frames;
	state.counters["draws"] = graphics.LastFrame().draws;
	summary = std::exchange(sum, {});
}
BENCHMARK(Flight)
	->Name("game/flight frame, drawn in software (aim: below 33 ms, ours below 2 ms)")
	->MeasureProcessCPUTime()
	->UseRealTime()
	->Unit(benchmark::kMillisecond)
	->Iterations(600);
