// From the start of the process to a menu that can be clicked, as a player waits for it: at most 4 seconds. Only
// alone (./check bench start) does it know the first stage.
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

// Wherever it lies in the middle of the page.
static bool IsButtonOnTop() {
	std::vector<Ref<Graphic>> hits;
	for (float y = 0; y < 1080; y += 50) {
		hits.clear();
		Canvas::Raycast({960, y}, hits);
		for (const SceneObject* at = hits.empty() ? nullptr : &hits.front()->Owner(); at; at = at->Parent())
			if (at->name == "Coins") return true;
	}
	return false;
}

static void Start(benchmark::State& state) {
	struct Stage {
		const char* name;
		bool (*isOver)();
		double end = 0;
	} stages[] = {
		{"program", nullptr},
		{"window, graphics, sound", [] { return true; }},
		{"settings, scenes and shaders", [] { return Scenes::IsLoaded("Main_Panels") && Logic::CurrentLogic(); }},
		{"first metres", [] { return Logic::CurrentLogic()->idname == "mainmenu"; }},
		{"menu fades in", &IsButtonOnTop},
	};
	constexpr int COUNT = std::size(stages);
	// Other benchmarks may have run before: then it begins here.
	const double begin = SecondsSinceProcessStart() > 1 ? SecondsSinceProcessStart() : 0;
	int reached = 0;
	const auto lookAround = [&] {
		for (; reached < COUNT && stages[reached].isOver(); reached++)
			stages[reached].end = SecondsSinceProcessStart() - begin;
	};
	for (auto _ : state) {
		stages[reached++].end = SecondsSinceProcessStart() - begin;
		AppSettings settings;
		settings.scene = "First";
		settings.data = "/tmp/pellucor-start-bench";
		App app(settings);
		EveryFrames(
			1,
			[&] {
				lookAround();
				if (reached == COUNT || SecondsSinceProcessStart() - begin > 60) app.Quit();
			},
			FrameStep::End);
		lookAround();
		app.Run();
	}
	if (reached < COUNT) return state.SkipWithError("the menu doesn't come");
	std::printf("start: %.2f s to a menu that can be clicked\n", stages[COUNT - 1].end);
	double before = 0;
	for (const Stage& stage : stages)
		std::printf("  %.2f s %s\n", stage.end - std::exchange(before, stage.end), stage.name);
}
BENCHMARK(Start)->Name("game/start")->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(1);
