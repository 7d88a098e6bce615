// A frame of the main menu at several window sizes. Aim: 540 lines are at least twice as fast as 1080 in software.
#include "engine/render/Graphics.h"
#include "support/GameWorld.h"

#include <benchmark/benchmark.h>

static void MenuFrame(benchmark::State& state) {
	AppSettings settings = TestApp::Quiet();
	settings.draw = true;
	TestApp app(settings);
	Graphics& graphics = *Graphics::Running();
	const int lines = int(state.range(0));
	graphics.SetResolution({lines * 16 / 9, lines});
	GameWorld(app).FlyFor(8);
	graphics.DrawCameras();
	for (auto _ : state) {
		app.Step();
		graphics.DrawCameras();
		graphics.Finish();
	}
}
BENCHMARK(MenuFrame)
	->Name("game/menu frame by resolution")
	->Arg(540)
	->Arg(1080)
	->MeasureProcessCPUTime()
	->UseRealTime()
	->Unit(benchmark::kMillisecond)
	->Iterations(60);
