// stages [SEED [FILTER]]: lets the autopilot fly every level and prints one line per run, with a hash of its
//                         objects by which two builds can be compared. FILTER selects the runs whose title contains it.
// stages difficulty [SEED]: flies the early stages with a new player's shield and prints how the pilot fared.
#include "game/flow/LevelSetups.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"

#include <cstdio>
#include <cstdlib>

using namespace LevelSetups;
using Outcome = StageReport::Outcome;
using Shoots = Autopilot::Shoots;

namespace {

// One or more games in one freshly started app.
struct Run {
	std::string title;
	std::vector<StagePlan> games;
	bool mustBeStopped = false; // by a boss that the pilot doesn't shoot at
};

std::string Title(const StagePlan& plan) {
	const std::string name = GetLevelStaticData(plan.level).titleName;
	return name + " " + std::to_string(plan.stage);
}

// The first game of each kind shoots at everything. The others leave the obstacles standing, so that the search for a
// way through sees all of them, and fight their boss from the stop point.
Run SeededRun(std::string_view level, int stage, int seed, int attempt) {
	const StagePlan plan{.level = level,
						 .stage = stage,
						 .seed = (seed * 100 + stage) * 10 + attempt,
						 .pilot = {.shoots = attempt == 0 ? Shoots::Always : Shoots::WhenHeldByBoss}};
	return {Title(plan) + ", seed " + std::to_string(plan.seed), {plan}};
}

Run UnarmedRun(std::string_view level, int stage, int seed) {
	const StagePlan plan{.level = level,
						 .stage = stage,
						 .seed = seed * 1000 + stage,
						 .pilot = {.shoots = Shoots::Never},
						 .bossTimeLimit = 35};
	const bool hasBoss = level == SalderrunLevelName && stage != 0 && stage != 2;
	return {Title(plan) + ", never shooting", {plan}, hasBoss};
}

// The cheapest armament has no blast and no homing, so it needs every turret within reach of the crosshair.
Run PulserRun(int stage, int seed) {
	const StagePlan plan{.level = SalderrunLevelName,
						 .stage = stage,
						 .seed = seed * 1000 + 100 + stage,
						 .leftWeapon = "pulser",
						 .rightWeapon = "null",
						 .weaponLevel = 1};
	return {Title(plan) + ", with a level 1 pulser", {plan}};
}

// A rocket's blast tears doors down. The laser takes only their buttons, so the doors have to open.
Run DoorRun(int seed) {
	const StagePlan plan{.level = SalderrunLevelName,
						 .stage = 13,
						 .seed = seed * 1000 + 200,
						 .pilot = {.shoots = Shoots::WhenHeldByBoss},
						 .rightWeapon = "null"};
	return {Title(plan) + ", without the rocket", {plan}};
}

Run ArtRun(float speed, float turns, int seed) {
	char title[64];
	std::snprintf(title, sizeof title, "Art mode, speed %.1f, turns %.1f", speed, turns);
	return {title, {{.level = ZenModeLevelName, .seed = seed, .artSpeedSlider = speed, .artTurnSlider = turns}}};
}

// Catches state that one game leaves behind for the next.
Run ChainRun(int seed) {
	Run run{"Tutorial 0-3, then Salder 0-5, in one session"};
	for (const auto& [level, stages] : {std::pair{TutorialLevelName, 4}, {SalderrunLevelName, 6}})
		for (int stage = 0; stage < stages; stage++)
			run.games.push_back(
				{.level = level, .stage = stage, .seed = seed * 1000 + stage, .startsAsNextStage = stage > 0});
	return run;
}

std::vector<Run> AllRuns(int seed) {
	std::vector<Run> runs;
	for (int stage = 0; stage <= 5; stage++) runs.push_back(SeededRun(TutorialLevelName, stage, seed, 0));
	for (const int stage : {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 15, 20, 30, 50})
		for (int attempt = 0; attempt < 3; attempt++)
			runs.push_back(SeededRun(SalderrunLevelName, stage, seed, attempt));
	for (const int stage : {51, 53, 54}) // the three bosses at their hardest
		runs.push_back(SeededRun(SalderrunLevelName, stage, seed, 1));
	for (int attempt = 0; attempt < 3; attempt++) runs.push_back(SeededRun(ThrillerLevelName, 0, seed, attempt));
	for (const float speed : {0.0f, 0.2f, 1.0f})
		for (const float turns : {0.0f, 0.2f, 1.0f}) runs.push_back(ArtRun(speed, turns, seed));
	runs.push_back(UnarmedRun(TutorialLevelName, 0, seed));
	for (int stage = 0; stage <= 4; stage++) runs.push_back(UnarmedRun(SalderrunLevelName, stage, seed));
	for (const int stage : {1, 3, 4}) runs.push_back(PulserRun(stage, seed));
	runs.push_back(DoorRun(seed));
	runs.push_back(ChainRun(seed));
	return runs;
}

// The report of the last game, or of the first that didn't finish.
StageReport Fly(const std::vector<StagePlan>& games) {
	TestApp app;
	const GameWorld world(app);
	StageReport report{.faults = app.Errors()}; // those logged while starting
	if (!report.faults.empty()) return report;
	for (const StagePlan& plan : games) {
		report = StageRun(app, plan).Finish();
		if (!report.IsFinished()) break;
	}
	return report;
}

bool EndedAsPlanned(const Run& run, const StageReport& report) {
	const bool opensByItself = report.CountCreated("wall_triangle_holed") > 0 && report.CountCreated("button") == 0;
	if (!run.mustBeStopped || opensByItself) return report.IsFinished();
	return report.outcome == Outcome::Stalled && report.bossSeconds > 0 && report.faults.empty();
}

int FlyAllRuns(int seed, std::string_view filter) {
	int flown = 0, finished = 0;
	for (const Run& run : AllRuns(seed)) {
		if (run.title.find(filter) == std::string::npos) continue;
		const StageReport report = Fly(run.games);
		const bool isOk = EndedAsPlanned(run, report);
		std::printf("%-4s %-46s %08x  %s\n", isOk ? "ok" : "FAIL", run.title.c_str(), report.hash,
					(isOk ? report.Summary() : report.Details()).c_str());
		std::fflush(stdout);
		flown++;
		finished += isOk;
	}
	std::printf("stages: %d of %d finished\n", finished, flown);
	return finished == flown && flown > 0 ? EXIT_SUCCESS : EXIT_FAILURE;
}

// Prints one row of the difficulty table and returns the number of wins.
int FlyHonestly(std::string_view level, int stage, int seed, int games) {
	int wins = 0;
	float seconds = 0, bossSeconds = 0;
	std::map<std::string_view, int> hits;
	StagePlan plan{.level = level, .stage = stage, .pilot = {.shield = Autopilot::Shield::Honest}};
	for (int game = 0; game < games; game++) {
		plan.seed = (seed * 100 + stage) * 100 + game;
		const StageReport report = Fly({plan});
		wins += report.IsFinished();
		if (report.outcome == Outcome::Stalled || !report.faults.empty()) std::puts(report.Details().c_str());
		seconds += report.seconds / float(games);
		bossSeconds += report.bossSeconds / float(games);
		for (const auto& [cause, count] : report.hits) hits[cause] += count;
	}
	std::printf("%-12s %5d %5d %5d %5d %6d %5d %8.0f %8.1f\n", Title(plan).c_str(), wins, hits["wall"], hits["boss"],
				hits["beam"], hits["enemy"], hits["shot"], seconds, bossSeconds);
	std::fflush(stdout);
	return wins;
}

int PrintDifficulty(int seed) {
	constexpr int GAMES = 10, REQUIRED_WINS = 9;
	std::printf("Wins and hits in %d games; mean seconds per game and held by the boss\n", GAMES);
	std::printf("%-12s %5s %5s %5s %5s %6s %5s %8s %8s\n", "", "wins", "wall", "boss", "beam", "enemy", "shot",
				"seconds", "held");
	bool isFair = true;
	for (int stage = 0; stage <= 4; stage++) {
		const int wins = FlyHonestly(TutorialLevelName, stage, seed, GAMES);
		if (stage <= 3 && wins < REQUIRED_WINS) isFair = false;
	}
	for (const int stage : {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 15, 20, 30}) {
		const int wins = FlyHonestly(SalderrunLevelName, stage, seed, GAMES);
		if (stage == 0 && wins < REQUIRED_WINS) isFair = false;
	}
	FlyHonestly(ThrillerLevelName, 0, seed, GAMES);
	if (!isFair) std::printf("The tutorial and Salder 0 must be won at least %d times each.\n", REQUIRED_WINS);
	return isFair ? EXIT_SUCCESS : EXIT_FAILURE;
}

// Kept small, so that the seeds derived from it don't overflow.
int ParseSeed(const char* text) { return int(std::strtoul(text, nullptr, 10) % 200'000); }

} // namespace

int main(int count, char** arguments) {
	if (count > 1 && arguments[1] == std::string_view("difficulty"))
		return PrintDifficulty(count > 2 ? ParseSeed(arguments[2]) : 1);
	return FlyAllRuns(count > 1 ? ParseSeed(arguments[1]) : 1, count > 2 ? arguments[2] : "");
}
