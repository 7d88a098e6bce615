// What the game's pictures cost on a machine without graphics card, at 1920 x 1080.
#include "engine/frame/App.h"
#include "engine/render/Graphics.h"
#include "engine/resources/Scenes.h"
#include "game/flow/GameManager.h"

#include <benchmark/benchmark.h>

// Brings the game to the menu, or on into a flight, and then times nothing but drawing that one
// moment again and again.
static void Draw(benchmark::State& state, bool flies) {
	AppSettings settings;
	settings.window = settings.sound = false;
	settings.data = "/tmp";
	App app(settings);
	const auto fly = [&](float seconds) {
		// Steps game time, not real time: fly(8) is 480 steps of 1/60 s, run as fast as the
		// machine allows.
		for (int i = 0; i < seconds * 60; i++) app.Step(1 / 60.0);
	};
	Scenes::Load("First", false);
	fly(8);
	if (flies) {
		GameManager::StartZenmode();
		fly(30);
	}
	Graphics& graphics = *Graphics::Running();
	// One picture is drawn untimed, so that work which only the first one needs stays out of the
	// result.
	graphics.DrawCameras();
	for (auto _ : state) {
		graphics.DrawCameras();
		graphics.Finish();
	}
	// The game is not stepped in the loop, so the counts of the last picture stand for the others
	// too.
	state.counters["draws"] = graphics.LastFrame().draws;
	state.counters["triangles"] = graphics.LastFrame().triangles;
}
BENCHMARK_CAPTURE(Draw, menu, false)
	->Name("game/picture of the menu in software (aim: below 33 ms on 8 idle cores)")
	->MeasureProcessCPUTime()
	->UseRealTime()
	->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Draw, flight, true)
	->Name("game/picture of a flight through lights in software (aim: below 33 ms on 8 idle cores)")
	->MeasureProcessCPUTime()
	->UseRealTime()
	->Unit(benchmark::kMillisecond);
