// The heaviest scene of the game: the hexagon boss from before its creation until it is beaten, with both hands firing
// and the HUD on, at 1920 x 1080. The autopilot's time is not counted.
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic_Base.h"
#include "support/FrameMeter.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>

namespace {
using BossMode = Logic_Base::BossMode;

// Printed at exit, so that it is the end of the output.
struct Summary {
	FrameCosts costs;
	int quietFrames = 0; // those that spawn nothing
	size_t quietAllocations = 0;
	double megabytes = 0;

	~Summary() {
		if (costs.frames == 0) return;
		std::printf("%d frames, %.1f ms of CPU a frame over all threads, %.0f MB resident at most\n", costs.frames,
					costs.allThreads / costs.frames, megabytes);
		std::printf("combat: %.2f ms mean, %.2f ms worst, %.3g allocations per frame, %.1f fps in software\n",
					costs.MeanOwn(), costs.worstOwn, double(quietAllocations) / quietFrames, costs.FramesPerSecond());
	}
} summary;

int NewestCreationID() {
	const auto& roots = LevelObjectBase::activeMoverItems();
	return roots.empty() ? 0 : std::ranges::max(roots, {}, &LevelObjectBase::myCreationID)->myCreationID;
}

// False if the pilot never meets the boss, or doesn't beat it.
bool FightBoss(TestApp& app, Autopilot& pilot) {
	constexpr int MAX_FRAMES = 60 * 60;
	FrameMeter meter(app);
	bool hasMetBoss = false;
	summary.quietFrames = 0;
	summary.quietAllocations = 0;
	while (Logic_Base::curLevelState() == BossMode::BossBattle && meter.Costs().frames < MAX_FRAMES) {
		pilot.Update();
		const int newestBefore = NewestCreationID();
		const size_t allocations = meter.RunFrame();
		if (NewestCreationID() <= newestBefore) {
			summary.quietFrames++;
			summary.quietAllocations += allocations;
		}
		hasMetBoss |= IsHeldByBoss();
	}
	summary.costs = meter.Costs();
	summary.megabytes = PeakResidentMegabytes();
	return hasMetBoss && Logic_Base::curLevelState() == BossMode::BossKilled;
}

void Combat(benchmark::State& state) {
	TestApp app(FrameMeter::Settings());
	const GameWorld world(app);
	StageRun run(app, {.level = LevelSetups::SalderrunLevelName, .stage = 14});
	// The battle begins with the order to build the boss, which follows with one of the next bits.
	run.FlyUntil([] { return Logic_Base::curLevelState() == BossMode::BossBattle; });
	for (auto _ : state)
		if (!FightBoss(app, run.Pilot())) state.SkipWithError("the boss was not beaten");
}
}

BENCHMARK(Combat)
	->Name("game/combat (aim: 1.5 ms mean, 4 ms worst, no allocation, 45 fps, 220 MB)")
	->MeasureProcessCPUTime()
	->UseRealTime()
	->Unit(benchmark::kSecond)
	->Iterations(1);
