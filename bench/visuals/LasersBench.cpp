// A heavy fight: 80 lasers, four of which pass the camera, and six enemies that charge their shots.
#include "engine/base/Random.h"
#include "engine/frame/App.h"
#include "engine/resources/Resources.h"
#include "game/player/Player.h"
#include "support/Allocations.h"
#include "visuals/flares/FlareGroups.h"
#include "visuals/flares/FlareManager.h"
#include "visuals/lasers/VolumeLaser.h"

#include <benchmark/benchmark.h>

static void LasersAndFlares(benchmark::State& state) {
	AppSettings settings;
	settings.window = settings.sound = settings.draw = false;
	settings.data = "/tmp";
	App app(settings);
	Instantiate(*Load<SceneObject>("Prefabs/Flares"));
	const Ref<SceneObject> rig = Instantiate(*Load<SceneObject>("Prefabs/PlayerRig"));
	app.Step(1 / 60.0);

	std::vector<VolumeLaser*> lasers;
	for (int i = 0; i < 80; ++i) {
		const bool passesCamera = i < 4;
		const float spread = passesCamera ? 0.4f : 6;
		const Vec3 from{Random::Range(-spread, spread), Random::Range(-spread, spread),
						passesCamera ? -5.0f : float(i)};
		lasers.emplace_back(VolumeLaser::GetLaser(ColorSet::Red))->SetNewCoords(from, from + Vec3{0, 0, 20}, 1, 1);
	}
	std::array<int, 6> charges{};
	const FlareUpdateSettings charge{"powerup", 0, ColorSet::Brown, {3, 2, 30}, 1, 0, 1, 1};

	const auto frame = [&] {
		rig->SetLocalPosition({}); // dirties the camera and the flares below it, as the flight does
		for (VolumeLaser* laser : lasers) laser->updateProjection(); // as their owners do
		for (int& id : charges) FlareGroups::GetIDOrUpdate(id, charge);
		VolumeLaser::LateRecalculateAllBoneTransforms();
		FlareGroups::DoUpdateTickAllGroups(1 / 60.0f, 1 / 60.0f);
		FlareManager::TickAllFlares(1 / 60.0f, 1 / 60.0f);
	};
	for (int i = 0; i < 60; ++i) frame();
	const size_t before = Allocations();
	for (auto _ : state) frame();
	state.counters["allocations"] = double(Allocations() - before) / double(state.iterations());
	state.counters["flares"] = FlareManager::LiveCount();
}
BENCHMARK(LasersAndFlares)
	->Name("effects/80 lasers and the flares of a fight (aim: below 0.2 ms)")
	->Unit(benchmark::kMillisecond);
