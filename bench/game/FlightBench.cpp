// Ten seconds of art mode at 1920 x 1080: the game's own work per frame, and the software rasterizer's.
#include "game/flow/GameManager.h"
#include "support/FrameMeter.h"
#include "support/GameWorld.h"

#include <benchmark/benchmark.h>

#include <cstdio>

namespace {
// Printed at exit, so that it is the end of the output.
struct Summary {
	FrameCosts costs;
	size_t allocations = 0;

	~Summary() {
		if (costs.frames == 0) return;
		std::printf("%.1f fps in software, %.1f ms of CPU a frame over all threads\n", costs.FramesPerSecond(),
					costs.allThreads / costs.frames);
		std::printf("flight: %.2f ms game+geometry+upload, %.1f allocations per frame\n", costs.MeanOwn(),
					double(allocations) / costs.frames);
	}
} summary;

void Flight(benchmark::State& state) {
	TestApp app(FrameMeter::Settings());
	GameWorld world(app);
	GameManager::StartZenmode();
	world.FlyFor(30);

	FrameMeter meter(app);
	summary.allocations = 0;
	for (auto _ : state) summary.allocations += meter.RunFrame();
	summary.costs = meter.Costs();
}
} // namespace

BENCHMARK(Flight)
	->Name("game/flight frame (aim: 60 ms of CPU, of which 0.6 ms are the game's)")
	->MeasureProcessCPUTime()
	->UseRealTime()
	->Unit(benchmark::kMillisecond)
	->Iterations(600);
