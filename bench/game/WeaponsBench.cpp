// Both hands at level 10, firing without pause into a crowd of 200 objects. Only the weapons' step is timed.
#include "engine/frame/App.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"
#include "game/level/objects/LevelObject.h"
#include "game/modes/Logic.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "shapes/MeshSettings.h"
#include "support/Allocations.h"
#include "ui/screens/PanelManager.h"
#include "visuals/catalog/VisualSettings.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>

namespace {
constexpr float FRAME = 1 / 60.0f;

// Waits until the panel is shown and can be switched. It gives up after 3600 frames, a minute of
// game time, and returns without telling the caller which of the two happened.
void StepUntilPanel(App& app, std::string_view panel) {
	for (int i = 0; i < 60 * 60 && !(PanelManager::IsShowingPanel(panel) && PanelManager::CanSwitchPanel()); ++i)
		app.Step(FRAME);
}

// Eight layers of 5 x 5 indestructible objects; the middle column stands under the crosshair.
void PlaceCrowd() {
	for (int i = 0; i < 200; ++i) {
		// Counts x fastest, then y, then depth. For i = 137 the column is 137 % 5 = 2 and the row
		// 27 % 5 = 2, so x and y are 0, and layer 137 / 25 = 5 lies 75 ahead. The layers reach
		// from 50 to 85.
		const Vec3 offset{float(i % 5 - 2) * 3, float(i / 5 % 5 - 2) * 3, 50 + float(i / 25) * 5};
		LevelObject& object = *LevelObjectBase::CreateStaticItem("practice", *Logic::CurrentLogic()->logic, {}, {});
		// The offset is in the player's own axes. Turning it by the orientation puts the crowd
		// ahead of the ship, whichever way the tunnel points.
		object.SetFreeTransform(Player::Position() + Player::Orientation() * offset, Player::Orientation());
		object.SetCurHealth(10'000'000);
	}
}

// Starts a real level, replaces its objects by the crowd and then times the weapons' tick alone.
// The benchmark gets its times from timeOneFrame, since the rest of the frame must not count.
void Weapons(benchmark::State& state, const char* left, const char* right) {
	AppSettings settings;
	settings.window = settings.sound = settings.draw = false;
	settings.data = std::filesystem::temp_directory_path() / "pellucor-weapons-bench";
	// Starts from an empty data folder, so that saves of an earlier run cannot change the outcome.
	std::filesystem::remove_all(settings.data);
	App app(settings);
	Scenes::Load("First", false);
	StepUntilPanel(app, "mainmenu");
	GameManager::setupNewGame2AllPanelsControls("level_salderrun", 0, 0);
	StepUntilPanel(app, "gamehud");
	// The ship has to stand still before the crowd is placed, because the objects get fixed
	// positions relative to where it is now.
	Player::setSpeedByDuration(0, 0);
	LevelObjectBase::ForceTerminateAllObjects();
	app.Step(FRAME);
	PlaceCrowd();
	for (const char* name : {left, right}) PlayerWeaponSetups::GetSetup(name).SetRawWeaponLevel(10);
	Player::SetupWeapons(left, right);

	int frame = 0;
	size_t allocations = 0;
	const auto timeOneFrame = [&] {
		// The frame itself runs without time, so that the weapons advance only in the timed call.
		app.Step(0);
		Player::OnClickWeaponHand(true, 0);
		// Held for 10 frames and released for 2. At 60 frames a second, a cycle of 12 makes the
		// five presses.
		Player::OnClickWeaponHand(frame % 12 < 10, 1); // five presses a second
		// Recharges the second hand on the frame in which a press begins. The counter advances
		// here, after both tests have used the same value.
		if (frame++ % 12 == 0) Player::GetWeaponByHandIndex(1).onRecharge();
		const size_t before = Allocations();
		const auto start = std::chrono::steady_clock::now();
		Player::DoWeaponsTick(FRAME);
		const std::chrono::duration<double> elapsed = std::chrono::steady_clock::now() - start;
		allocations += Allocations() - before;
		return elapsed.count();
	};
	// These 900 frames are 15 seconds of firing. Their allocations are dropped below, so the
	// counter shows only what goes on in the steady state.
	for (int i = 0; i < 900; ++i) timeOneFrame(); // fills the pools
	allocations = 0;
	for (auto _ : state) state.SetIterationTime(timeOneFrame());
	// kAvgIterations divides by the number of iterations: 2400 allocations in 1200 frames would
	// show as 2.
	state.counters["allocations"] = benchmark::Counter(double(allocations), benchmark::Counter::kAvgIterations);
}

void Configure(benchmark::internal::Benchmark* benchmark) {
	// Manual time makes the library use the value given to SetIterationTime instead of the length
	// of the whole iteration, which also contains app.Step.
	benchmark->UseManualTime()->Unit(benchmark::kMillisecond)->Iterations(1200);
}
} // namespace

BENCHMARK_CAPTURE(Weapons, , "particles", "blast")
	->Name("game/weapons: particles and blast (aim: below 0.3 ms)")
	->Apply(Configure);
BENCHMARK_CAPTURE(Weapons, , "laser", "missile")
	->Name("game/weapons: laser and missile (aim: below 0.3 ms)")
	->Apply(Configure);
BENCHMARK_CAPTURE(Weapons, , "pulser", "rocket")
	->Name("game/weapons: pulser and rocket (aim: below 0.3 ms)")
	->Apply(Configure);
