// What the pages cost in flight, without the draw calls themselves.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasItems.h"
#include "game/flow/GameManager.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeapon.h"
#include "persistence/GameRuntimeSetup.h"
#include "persistence/Player_Pellucor.h"
#include "support/Allocations.h"
#include "support/GameShootingRange.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/hud/HUDController.h"

#include <benchmark/benchmark.h>

namespace {

constexpr float FRAME = 1 / 60.0f;

void Measure(benchmark::State& state, const auto& frame) {
	for (int i = 0; i < 1000; i++) frame(); // until every buffer has grown
	const size_t before = Allocations();
	for (auto _ : state) frame();
	state.counters["allocations"] =
		benchmark::Counter(double(Allocations() - before), benchmark::Counter::kAvgIterations);
}

void HiddenPages(benchmark::State& state) {
	TestApp app;
	GameWorld world(app);
	const ShootingRange range(world);
	std::vector<GUI_Base*> pages = world.Element("GUI").AllBelow<GUI_Base>();
	std::erase_if(pages, [](const GUI_Base* page) { return page->IsVisible(); });
	Measure(state, [&] {
		for (GUI_Base* page : pages) page->OnUpdateTick(FRAME);
	});
	state.counters["pages"] = double(pages.size());
}

// Ten shield points, two weapons at level 17, 30 marked targets and three particle beams. Score, distance and charge
// change every frame, the log and the shield every tenth.
void FightHUD(benchmark::State& state) {
	TestApp app;
	GameWorld world(app);
	GameManager::Progress().SetMaxShield(Player_Pellucor::SHIELD_ENERGY_MAX);
	ShootingRange range(world);
	range.Arm("particles", "missile", 17);
	GUI_GameHUD& hud = *GUI_GameHUD::instance();
	hud.RestoreVisibility();
	hud.SetTunnelMeteringMode(0, 0, true);
	std::vector<LevelObjectBase*> targets;
	for (int i = 0; i < 30; i++) targets.push_back(&range.Place({float(i % 6 - 3), float(i / 6 - 2), 40}, 100));

	int frame = 0;
	Measure(state, [&] {
		frame++;
		hud.SetVisualScore(1'000'000 + frame);
		hud.SetTunnelMeterGizmo(100'000 + frame);
		hud.UpdatePowerGraphics(Player::GetWeaponByHandIndex(0), float(frame % 60) / 60);
		hud.UpdatePowerGraphics(Player::GetWeaponByHandIndex(1), frame / 10 % 10);
		if (frame % 10 == 0) {
			GUI_GameHUD::AddLog("Shot Kill", 120);
			hud.SetCurShield(1 + frame / 10 % 10);
		}
		hud.OnUpdateTick(FRAME);

		HUDController::UpdateCrosshair({}, {});
		for (LevelObjectBase* target : targets) HUDController::IamLockedTarget(*target);
		HUDController::RemoveParticleBeam();
		for (int beam = 0; beam < 3; beam++)
			HUDController::SetParticleBeam(beam, Player::Position() + Player::Forward(),
										   Player::Position() + Player::Forward() * 50);
		HUDController::UpdateAllHUDIcons(FRAME, FRAME);

		Canvas::RebuildAll();
		benchmark::DoNotOptimize(CanvasItems(*GameRuntimeSetup::guiCamera()).size());
	});
	state.counters["draws"] = double(CanvasItems(*GameRuntimeSetup::guiCamera()).size());
}

} // namespace

BENCHMARK(HiddenPages)->Name("ui/all pages ticking behind the HUD (aim: below 100 us)")->Unit(benchmark::kMicrosecond);
BENCHMARK(FightHUD)->Name("ui/the HUD of a fight (aim: below 300 us, no allocations)")->Unit(benchmark::kMicrosecond);
