// From the start of the process to a menu that can be clicked, as a player waits for it: at most 4 seconds. Alone it
// tells the truth (./check bench start), since the process must have just begun.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Graphic.h"
#include "engine/frame/App.h"
#include "engine/frame/Schedule.h"
#include "engine/resources/Scenes.h"
#include "game/modes/Logic.h"

#include <benchmark/benchmark.h>

#include <cstdio>
#include <ctime>
#include <fstream>
#include <string>
#include <unistd.h>

static double SecondsSinceProcessStart() {
	std::ifstream about("/proc/self/stat");
	std::string word;
	for (int i = 0; i < 22; i++) about >> word; // its start, in ticks since the machine's own
	timespec now;
	clock_gettime(CLOCK_BOOTTIME, &now);
	return double(now.tv_sec) + double(now.tv_nsec) / 1e9 - std::stod(word) / double(sysconf(_SC_CLK_TCK));
}

static bool IsButtonOnTop() {
	std::vector<Ref<Graphic>> hits;
	Canvas::Raycast({960, 400}, hits);
	for (const SceneObject* at = hits.empty() ? nullptr : &hits.front()->Owner(); at; at = at->Parent())
		if (at->name == "ArtMode") return true;
	return false;
}

static void Start(benchmark::State& state) {
	struct Stage {
		const char* name;
		bool (*isOver)();
		double end = 0;
	} stages[] = {
		{"program", [] { return true; }},
		{"window, graphics and sound", [] { return true; }},
		{"first scenes and settings", [] { return Scenes::IsLoaded("Main_Panels"); }},
		{"game scene", [] { return Logic::CurrentLogic() != nullptr; }},
		{"first metres", [] { return Logic::CurrentLogic()->idname == "mainmenu"; }},
		{"menu fades in", &IsButtonOnTop},
	};
	for (auto _ : state) {
		stages[0].end = SecondsSinceProcessStart();
		AppSettings settings;
		settings.scene = "First";
		settings.data = "/tmp/pellucor-start-bench";
		App app(settings);
		stages[1].end = SecondsSinceProcessStart();
		EveryFrames(
			1,
			[&, next = 2]() mutable {
				for (; next < int(std::size(stages)) && stages[next].isOver(); next++)
					stages[next].end = SecondsSinceProcessStart();
				if (next == int(std::size(stages))) app.Quit();
			},
			FrameStep::End);
		app.Run();
	}
	std::printf("start: %.2f s to a menu that can be clicked\n", std::end(stages)[-1].end);
	double before = 0;
	for (const Stage& stage : stages)
		std::printf("  %.2f s %s\n", stage.end - std::exchange(before, stage.end), stage.name);
}
BENCHMARK(Start)->Name("game/start")->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(1);
