// The time from launch to a clickable main menu, in real time and with the intro. Aim: at most 6 s, of which at most
// 1 s is work. Off screen the frames are not rasterized, so the main thread's CPU time is that work.
#include "engine/frame/App.h"
#include "engine/frame/Schedule.h"
#include "engine/resources/Scenes.h"
#include "game/modes/Logic.h"
#include "ui/screens/PanelManager.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <filesystem>
#include <unistd.h>

namespace {
struct Milestone {
	const char* name;
	bool (*isReached)();
};

constexpr Milestone MILESTONES[] = {
	{"1:intro", [] { return Scenes::IsLoaded("CompanyLogo"); }},
	{"2:typed", [] { return Scenes::IsLoaded("VireZazivuzi"); }},
	{"3:tunnel", [] { return Scenes::IsLoaded("Main_Panels") && Logic::CurrentLogic(); }},
	{"4:menu", [] { return PanelManager::IsShowingPanel("mainmenu") && PanelManager::CanSwitchPanel(); }},
};

// Records the seconds at which each milestone is reached. False if the menu never comes.
bool RunToMenu(const std::string& dataFolder, benchmark::UserCounters& counters) {
	constexpr double TIMEOUT = 60;
	const auto launch = std::chrono::steady_clock::now();
	AppSettings settings;
	settings.scene = "First";
	settings.data = dataFolder;
	App app(settings);
	const Milestone* next = std::begin(MILESTONES);
	const auto checkProgress = [&] {
		const double seconds = std::chrono::duration<double>(std::chrono::steady_clock::now() - launch).count();
		for (; next != std::end(MILESTONES) && next->isReached(); next++) counters[next->name] = seconds;
		if (next == std::end(MILESTONES) || seconds > TIMEOUT) app.Quit();
	};
	EveryFrames(1, checkProgress, FrameStep::End);
	app.Run();
	return next == std::end(MILESTONES);
}

// Without a saved configuration the whole intro runs at the battery-saving frame rate, and takes longer.
void Start(benchmark::State& state, bool hasSaves) {
	const auto folder = std::filesystem::temp_directory_path() / ("pellucor-start-" + std::to_string(getpid()));
	if (hasSaves) RunToMenu(folder, state.counters);
	for (auto _ : state)
		if (!RunToMenu(folder, state.counters)) state.SkipWithError("the menu never came");
	std::filesystem::remove_all(folder);
}
} // namespace

BENCHMARK_CAPTURE(Start, first, false)
	->Name("game/start/first")
	->UseRealTime()
	->Unit(benchmark::kSecond)
	->Iterations(1);
BENCHMARK_CAPTURE(Start, later, true)->Name("game/start/later")->UseRealTime()->Unit(benchmark::kSecond)->Iterations(1);
