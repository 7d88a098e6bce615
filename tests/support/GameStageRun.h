#pragma once

#include "support/GameAutopilot.h"

#include <functional>
#include <map>
#include <memory>
#include <string>

class StageObserver;
class TestApp;

// One game for the autopilot to play.
struct StagePlan {
	std::string_view level;
	int stage = 0;
	int seed = 1; // of the shared generator, from which Salder and Vurivaru take their seeds
	Autopilot::Settings pilot;
	int frameRate = 60;

	// Bought and armed for the run, except in the tutorial, which arms itself.
	std::string_view leftWeapon = "laser", rightWeapon = "rocket";
	int weaponLevel = 5; // 0 for the levels that the player has bought

	bool startsAsNextStage = false; // by the score page's "next stage" instead of directly
	bool endsAtBoss = true;         // false for a finite level that ends by distance
	float bossTimeLimit = 180;      // seconds

	// An endless level is left on reaching this stage; art mode after this distance.
	int lastStage = 25;
	float artMeters = 5000, artSpeedSlider = 0.2f, artTurnSlider = 0.2f;

	double FrameSeconds() const { return 1.0 / frameRate; }
};

struct StageReport {
	enum class Outcome { Running, Won, Died, Left, Stalled };
	struct CreatedObject {
		std::string_view name;
		Vec2 uv; // 0 for a child
	};

	Outcome outcome = Outcome::Running;
	std::vector<std::string> faults; // the rules of the game that the run saw broken
	std::string diagnosis;           // the state of the game at the first fault or at a stall

	float seconds = 0, bossSeconds = 0;   // in the level, and standing in front of its boss
	std::map<std::string_view, int> hits; // shield points lost, by cause: "wall", "boss", "beam", "enemy", "shot"
	std::vector<CreatedObject> created;
	// Over the created objects in order. The first takes their names, frames and world positions; the second only
	// their names, UVs and sizes, which don't depend on the moment at which the game was started.
	uint32_t hash = 2166136261u, layoutHash = hash;

	bool IsFinished() const { return (outcome == Outcome::Won || outcome == Outcome::Left) && faults.empty(); }
	int CountCreated(std::string_view name) const;
	std::string Summary() const; // one line
	std::string Details() const; // the summary, the faults and the diagnosis
};

// Starts a game in a running app, from the main menu or the score page, and lets the autopilot play it while checking
// the rules that every game must keep (see StageObserver):
//
//     GameWorld world;
//     const StageReport report = StageRun(world.Engine(), {.level = "level_salderrun", .stage = 4}).Finish();
//     EXPECT_TRUE(report.IsFinished()) << report.Details();
class StageRun {
public:
	// Returns once the countdown is over and the level has begun.
	StageRun(TestApp& app, const StagePlan& plan);
	~StageRun();

	bool Step();                                           // one frame; false once the game is over
	bool FlyUntil(const std::function<bool()>& condition); // false if the game ended first
	bool FlyFor(float seconds);
	// Plays to the end and waits for the page that follows. A stalled game is left through its exit.
	StageReport Finish();

	Autopilot& Pilot() { return pilot_; }
	const StageReport& Report() const { return report_; }

private:
	void Start();
	void StepEngine();
	bool WaitUntil(const std::function<bool()>& condition, std::string_view what);
	bool HasReachedPlannedEnd() const;
	void Leave();

	TestApp& app_;
	const StagePlan plan_;
	Autopilot pilot_;
	StageReport report_;
	std::unique_ptr<StageObserver> observer_;
};
