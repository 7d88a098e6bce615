#pragma once

#include "game/modes/Logic_Base.h"
#include "support/GameStageRun.h"

#include <array>

// Watches one game frame by frame. It fills in the report, and notes a fault whenever the game breaks one of the rules
// that hold for every stage and seed: the order of modes, pages and level states, the speed at a boss, what is booked
// and released at the end, and that there is always a way through the obstacles.
class StageObserver {
public:
	StageObserver(const StagePlan& plan, const Autopilot& pilot, StageReport& report);

	void BeforeFrame();
	void AfterFrame();
	void AfterGame();

	bool HasLevelBegun() const { return firstBit_ >= 0; }
	bool HasStalled() const; // no progress for 5 s, or held by the boss for too long
	// True once no bit of a level and no enemy shot is left.
	static bool HasTunnelSettled();

	void Fault(const std::string& text); // a repeated fault is noted once
	void Diagnose();                     // writes the report's diagnosis, unless it has one

private:
	using BossMode = Logic_Base::BossMode;
	struct Sample {
		float seconds, meters, speed;
		Vec2 uv;
		BossMode state;
		int shield;
	};

	void RecordModeAndPage();
	void RecordNewObjects();
	void RecordHits();
	void RecordProgress();
	void CheckLevelState();
	void CheckBoss();
	void CheckEndlessStage();
	void CheckPositions();
	void CheckPassage();
	void CheckContent();
	void CheckBooking();
	void Expect(bool holds, const char* rule);
	int BitCount() const; // created by the level so far

	const StagePlan& plan_;
	const Autopilot& pilot_;
	StageReport& report_;
	const float frameSeconds_;
	const bool isArtMode_;
	const int creditsBefore_;

	std::vector<std::string> modes_, pages_;
	std::shared_ptr<Logic_Base> level_;
	int firstBit_ = -1, frame_ = 0, lastCreationID_ = 0;
	std::vector<Sample> samples_; // one per half second

	int shieldBefore_ = 0;
	float targetSpeed_ = 0;
	std::vector<std::pair<int, std::string_view>> nearObstacles_; // creation id and kind, before the frame
	double meters_ = 0, metersAtNormalHeight_ = 0;
	float secondsWithoutProgress_ = 0;

	BossMode state_ = BossMode::StillPlaying;
	int stage_ = 0, itemsBefore_ = 0;
	int triggerPullsBeforeBoss_ = 0;
	float secondsSinceBossEvent_ = -1; // negative while the boss lives

	CrossSection reachable_ = CrossSection::All();
	float unspentReach_ = 0; // meters of sideways movement that don't make a whole cell yet
};
