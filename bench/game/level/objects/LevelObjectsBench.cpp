// The per-frame passes over the level objects, with the ship stopped in front of two hexagon boss walls. It measures
// the worst case: no turret has been seen yet, so each runs its line-of-sight test in every frame.
#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/modes/Logic_Base.h"
#include "game/modes/patterns/BossPatterns.h"
#include "game/player/Player.h"
#include "support/Allocations.h"
#include "support/GameWorld.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace {
struct HexagonBoss {
	TestApp app;
	GameWorld world{app};
	std::shared_ptr<Logic_Base> logic;

	HexagonBoss() {
		GameManager::StartZenmode();
		world.WaitForPanel("zenhud").FlyFor(1);
		logic = std::make_shared<Logic_Base>();
		logic->LevelSettings.difficultyWalls = 50;
		Player::setSpeedByDuration(20, 0);
		LevelCreator::newSimple(Patterns::onHexagonWallArray, LevelCreator::Creator::NewCount(logic.get(), 20, 2));
		world.FlyFor(4.1f);
		Player::setSpeedByDuration(0, 0);
		world.FlyFor(30); // every plate has turned once, and the pools have grown
	}
};

void ObjectPasses(benchmark::State& state) {
	HexagonBoss boss;
	size_t objects = 0;
	for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems()) objects += 1 + root->childObjs.size();

	const size_t allocationsAtStart = Allocations();
	size_t allocations = 0;
	for (auto _ : state) {
		boss.app.Step();
		for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems())
			for (LevelObjectBase* turret : root->childObjs) turret->HasBecomeVisibleOnce = false;

		// Repeats the passes of this frame in isolation. A zero tick does the same work without doubling the speed.
		const size_t allocationsBefore = Allocations();
		const auto start = std::chrono::steady_clock::now();
		LevelObjectBase::FinishAllNewlyCreatedObjects();
		LevelObjectBase::UpdateAndDestroy_GameManager(0);
		LevelObjectBase::UpdateHUDAndCalcLineOfSights();
		state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
		allocations += Allocations() - allocationsBefore;
	}
	state.counters["allocations"] = double(allocations);
	// These include the sounds that the turrets' shots start.
	state.counters["whole_frame_allocations"] = double(Allocations() - allocationsAtStart) / double(state.iterations());
	state.counters["objects"] = double(objects);
}
} // namespace

BENCHMARK(ObjectPasses)
	->Name("game/level objects: AI, collision and lines of sight (aim: 0.5 ms for 200, no allocation)")
	->UseManualTime()
	->Unit(benchmark::kMillisecond)
	->Iterations(2000);
