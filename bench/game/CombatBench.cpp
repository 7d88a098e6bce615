// The heaviest scene of the game: the hexagon boss from before its creation until it is beaten, with both hands firing
// and the HUD on, at 1920 x 1080. The autopilot's time is not counted.
//
// Times are those of the first fight after the start, when nothing of the boss has been seen yet. Allocations are those
// of a second fight, with sound, when the pools and scratch lists have grown and the screen flashes have their meshes.
#include "engine/audio/Audio.h"
#include "engine/objects/Lifecycle.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/tunnel/World.h"
#include "game/tunnel/WorldBit.h"
#include "game/tunnel/WorldCreator.h"
#include "support/Allocations.h"
#include "support/FrameMeter.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <set>

namespace {
using BossMode = Logic_Base::BossMode;

// Printed at exit, so that it is the end of the output.
struct Summary {
	FrameCosts costs;
	int quietFrames = 0; // those that spawn nothing
	size_t quietAllocations = 0;
	double megabytes = 0;

	~Summary() {
		if (quietFrames == 0) return;
		std::printf("%d frames, %.1f ms of CPU a frame over all threads, %.0f MB resident at most\n", costs.frames,
					costs.allThreads / costs.frames, megabytes);
		std::printf("the worst is frame %d; %d frames spawn nothing\n", costs.worstFrame, quietFrames);
		std::printf("combat: %.2f ms mean, %.2f ms worst, %.3g allocations per frame, %.1f fps in software\n",
					costs.MeanOwn(), costs.worstOwn, double(quietAllocations) / quietFrames, costs.FramesPerSecond());
	}
} summary;

// Tells whether a level object, a tunnel bit or a scene object, such as an explosion, was created since its own
// creation.
class SpawnWatch {
public:
	bool HasSpawned() const {
		return NewestLevelObject() > levelObject_ || NewestBit() > bit_ || SceneObject::Living() > sceneObjects_ ||
			   !roots_.contains(Lifecycle::Get().roots.back().Get()); // a bursting boss leaves fewer objects
	}

private:
	static int NewestLevelObject() {
		const auto& roots = LevelObjectBase::activeMoverItems();
		return roots.empty() ? 0 : std::ranges::max(roots, {}, &LevelObjectBase::myCreationID)->myCreationID;
	}
	static int NewestBit() { return WorldCreator::world()->LastWorldBit()->bitGenerationIndex; }
	static std::set<const SceneObject*> Roots() {
		std::set<const SceneObject*> roots;
		for (const Ref<SceneObject>& root : Lifecycle::Get().roots) roots.insert(root.Get());
		return roots;
	}

	const int levelObject_ = NewestLevelObject(), bit_ = NewestBit(), sceneObjects_ = SceneObject::Living();
	const std::set<const SceneObject*> roots_ = Roots();
};

// Lets the autopilot fly the boss's stage, and pauses where the battle begins.
class BossFight {
public:
	explicit BossFight(TestApp& app) : run_(app, {.level = LevelSetups::SalderrunLevelName, .stage = 14}) {
		// The battle begins with the order to build the boss, which follows with one of the next bits.
		run_.FlyUntil([] { return Logic_Base::curLevelState() == BossMode::BossBattle; });
	}

	// `runFrame` steps the game. False if the pilot never meets the boss, or doesn't beat it.
	bool Fight(const std::function<void()>& runFrame) {
		constexpr int MAX_FRAMES = 60 * 60;
		bool hasMetBoss = false;
		for (int frame = 0; frame < MAX_FRAMES && Logic_Base::curLevelState() == BossMode::BossBattle; frame++) {
			run_.Pilot().Update();
			runFrame();
			hasMetBoss |= Player::IsHeldByBoss();
		}
		return hasMetBoss && Logic_Base::curLevelState() == BossMode::BossKilled;
	}
	void Finish() { run_.Finish(); }

private:
	StageRun run_;
};

bool MeasureTimes(TestApp& app) {
	BossFight fight(app);
	FrameMeter meter(app);
	const bool won = fight.Fight([&] { meter.RunFrame(); });
	summary.costs = meter.Costs();
	summary.megabytes = PeakResidentMegabytes();
	fight.Finish();
	return won;
}

bool CountAllocations(TestApp& app) {
	Audio::Open(Audio::Output::Memory);
	for (const auto flash : {GameManager::EffectType::Damage, GameManager::EffectType::Health})
		GameManager::CreateScreenEffect(flash, {0.5f, 0.5f}); // the first fight may have shown neither
	summary.quietFrames = 0;
	summary.quietAllocations = 0;
	return BossFight(app).Fight([&] {
		const SpawnWatch spawns;
		const float* recording = Audio::Recording().data();
		const size_t before = Allocations();
		app.Step();
		if (spawns.HasSpawned() || Audio::Recording().data() != recording) return; // the game records nothing
		summary.quietFrames++;
		summary.quietAllocations += Allocations() - before;
	});
}

void Combat(benchmark::State& state) {
	TestApp app(FrameMeter::Settings());
	const GameWorld world(app);
	for (auto _ : state)
		if (!MeasureTimes(app) || !CountAllocations(app)) state.SkipWithError("the boss was not beaten");
}
} // namespace

BENCHMARK(Combat)
	->Name("game/combat (aim: 0.5 ms mean, 2 ms worst, no allocation, 60 ms of CPU, 220 MB)")
	->MeasureProcessCPUTime()
	->UseRealTime()
	->Unit(benchmark::kSecond)
	->Iterations(1);
