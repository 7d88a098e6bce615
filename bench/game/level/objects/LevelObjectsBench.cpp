// The per-frame passes over the level objects, with the ship stopped in front of two hexagon boss walls. It measures
// the worst case: no turret has been seen yet, so each runs its line-of-sight test in every frame.
#include "engine/frame/App.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObjectBase.h"
#include "game/modes/Logic_Base.h"
#include "game/modes/patterns/BossPatterns.h"
#include "game/player/Player.h"
#include "support/Allocations.h"

#include <benchmark/benchmark.h>

#include <chrono>

namespace {
constexpr float FRAME = 1 / 60.0f;

AppSettings Headless() {
	AppSettings settings;
	settings.window = settings.draw = settings.sound = false;
	settings.data = "/tmp";
	return settings;
}

struct HexagonBoss {
	App app{Headless()};
	std::shared_ptr<Logic_Base> logic;

	HexagonBoss() {
		Scenes::Load("First", false);
		Fly(8);
		GameManager::StartZenmode();
		Fly(4);
		logic = std::make_shared<Logic_Base>();
		logic->LevelSettings.difficultyWalls = 50;
		Player::setSpeedByDuration(20, 0);
		LevelCreator::newSimple(Patterns::onHexagonWallArray, LevelCreator::Creator::NewCount(logic.get(), 20, 2));
		Fly(4.1f);
		Player::setSpeedByDuration(0, 0);
		Fly(30); // every plate has turned once, and the pools have grown
	}
	void Fly(float seconds) {
		for (int i = 0; i < int(seconds / FRAME); i++) app.Step(FRAME);
	}
};

void ObjectPasses(benchmark::State& state) {
	HexagonBoss boss;
	size_t objects = 0;
	for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems()) objects += 1 + root->childObjs.size();

	const size_t allocationsBefore = Allocations();
	for (auto _ : state) {
		boss.app.Step(FRAME);
		for (const LevelObjectBase* root : LevelObjectBase::activeMoverItems())
			for (LevelObjectBase* turret : root->childObjs) turret->HasBecomeVisibleOnce = false;

		// Repeats the passes of this frame in isolation. A zero tick does the same work without doubling the speed.
		const auto start = std::chrono::steady_clock::now();
		LevelObjectBase::FinishAllNewlyCreatedObjects();
		LevelObjectBase::UpdateAndDestroy_GameManager(0);
		LevelObjectBase::UpdateHUDAndCalcLineOfSights();
		state.SetIterationTime(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
	}
	state.counters["allocations"] = double(Allocations() - allocationsBefore) / double(state.iterations());
	state.counters["objects"] = double(objects);
}
}

BENCHMARK(ObjectPasses)
	->Name("game/level objects: AI, collision and lines of sight (aim: 0.5 ms for 200, no allocation)")
	->UseManualTime()
	->Unit(benchmark::kMillisecond)
	->Iterations(2000);
