/*
 * Runs the sensor code inside an App without window, picture or sound. Each frame feeds a turn of
 * the hands, steps the app and then collects the sensors, and the loop reports its time and its
 * allocations.
 */
#include "engine/frame/App.h"
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "engine/objects/SceneObject.h"
#include "input/SensorUpdater.h"
#include "support/Allocations.h"

#include <benchmark/benchmark.h>

// The per-frame cost of a turning device: five sensors, merging, drift compensation and fusion.
static void Steering(benchmark::State& state) {
	AppSettings settings;
	settings.window = settings.draw = settings.sound = false;
	settings.data = "/tmp";
	App app(settings);
	SceneObject::New("sensors")->Add<SensorUpdater>();
	float degrees = 1;
	const auto frame = [&] {
		// The turn changes sign each frame, so there is always motion to process, yet the turns do
		// not add up.
		InputFeed::Hands().TurnBy({degrees, -degrees, 0});
		degrees = -degrees;
		app.Step(1 / 60.0);
		SensorUpdater::CollectNow();
	};
	// Warms up first, so that buffers growing in the first frames do not count as allocations.
	for (int i = 0; i < 100; i++) frame();
	const size_t before = Allocations();
	for (auto _ : state) frame();
	state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
}
BENCHMARK(Steering)
	->Name("input/a frame of steering (aim: below 0.02 ms, no allocation)")
	->Unit(benchmark::kMillisecond);
