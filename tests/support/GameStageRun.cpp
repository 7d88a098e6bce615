/*
 * Plays one planned game from its start to the page that follows it, with the autopilot steering
 * and an observer checking. Frames pass through StepEngine, which puts the pilot before and the
 * observer around a single step of the app. Step then derives the outcome, and once that is no
 * longer Running, Step does nothing more. Finish runs the game out, leaves it if it still runs,
 * and waits for the tunnel to settle before the final checks.
 */
#include "support/GameStageRun.h"

#include "engine/base/Random.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/modes/Logic_Base.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "support/GameStageObserver.h"
#include "support/TestApp.h"
#include "ui/hud/GUI_ZenHUD.h"
#include "ui/pages/GUI_Score.h"
#include "ui/screens/PanelManager.h"

#include <algorithm>
#include <sstream>

using Outcome = StageReport::Outcome;

int StageReport::CountCreated(std::string_view name) const {
	return int(std::ranges::count(created, name, &CreatedObject::name));
}

std::string StageReport::Summary() const {
	// Indexed by the outcome, so the order must match the enum Outcome.
	constexpr const char* OUTCOMES[] = {"running", "won", "died", "left", "stalled"};
	std::ostringstream text;
	text << OUTCOMES[int(outcome)] << " after " << ToInt(seconds) << " s, " << created.size() << " objects";
	if (bossSeconds > 0) text << ", " << ToInt(bossSeconds + 0.5f) << " s at the boss";
	for (const auto& [cause, count] : hits) text << ", " << count << " x " << cause;
	return text.str();
}

std::string StageReport::Details() const {
	std::string text = Summary() + "\n";
	for (const std::string& fault : faults) text += "  FAULT: " + fault + "\n";
	return text + diagnosis;
}

StageRun::StageRun(TestApp& app, const StagePlan& plan) : app_(app), plan_(plan), pilot_(plan.pilot) {
	app_.StepUntil(GameManager::CanStartNewGame);
	// Created between the wait and Start: the last game must be over, while the credits noted by
	// the observer must date from before this one.
	observer_ = std::make_unique<StageObserver>(plan_, pilot_, report_);
	Start();
	const auto hasBegun = [&] { return observer_->HasLevelBegun(); };
	if (!WaitUntil(hasBegun, "the level to begin")) {
		report_.outcome = Outcome::Stalled;
	} else if (GameManager::IsArtMode()) {
		GUI_ZenHUD::instance()->OnSliderSpeed(plan_.artSpeedSlider);
		GUI_ZenHUD::instance()->OnSliderTurns(plan_.artTurnSlider);
	}
}

StageRun::~StageRun() = default;

void StageRun::Start() {
	// Seeding has to precede the setup, which may already draw numbers; otherwise the same plan
	// could give different levels.
	Random::Seed(plan_.seed);
	if (plan_.startsAsNextStage)
		GameManager::PlayNextStageIfPossible();
	else
		GameManager::setupNewGame2AllPanelsControls(plan_.level, 0, plan_.stage);

	if (plan_.level == LevelSetups::TutorialLevelName || GameManager::IsArtMode()) return;
	// The levels are set before the weapons are armed below. With weaponLevel 0 the stored levels
	// are left as they are.
	if (plan_.weaponLevel > 0)
		for (const std::string_view weapon : {plan_.leftWeapon, plan_.rightWeapon})
			PlayerWeaponSetups::GetSetup(weapon).SetRawWeaponLevel(plan_.weaponLevel);
	Player::SetupWeapons(plan_.leftWeapon, plan_.rightWeapon);
}

void StageRun::StepEngine() {
	// The pilot decides on the state that the last frame left, and its input has to be there
	// before the step.
	pilot_.Update(float(plan_.FrameSeconds()));
	observer_->BeforeFrame();
	// Only errors added by this step count, and the first of them is quoted.
	const size_t errorCount = app_.Errors().size();
	app_.Step(1, plan_.FrameSeconds());
	if (app_.Errors().size() > errorCount) observer_->Fault("an error was logged: " + app_.Errors()[errorCount]);
	observer_->AfterFrame();
}

bool StageRun::WaitUntil(const std::function<bool()>& condition, std::string_view what) {
	constexpr int MAX_SECONDS = 30;
	// The limit is in game time, 1800 frames at 60 per second, so a slow machine doesn't cause a
	// timeout. The condition is tested before each step, and one that already holds costs no
	// frame.
	for (int frame = 0; frame < MAX_SECONDS * plan_.frameRate && !condition(); frame++) StepEngine();
	if (!condition()) observer_->Fault("timed out waiting for " + std::string(what));
	return condition();
}

bool StageRun::HasReachedPlannedEnd() const {
	const LevelDifficultyValues& values = Logic::CurrentLogic()->logic->LevelSettings;
	if (GameManager::IsArtMode()) return Player::PlayerRealMeters() >= plan_.artMeters;
	// A finite level has no planned end here; it runs until its logic stops or it stalls.
	return values.ImInfiniteMode() && values.levelStageNum >= plan_.lastStage;
}

bool StageRun::Step() {
	if (report_.outcome != Outcome::Running) return false;
	StepEngine();
	// Comes first, because a game that has ended must be read as won or died even if the frame
	// also meets a later condition.
	if (!Logic::isGameLogicRunningNow())
		report_.outcome =
			GUI_Score::lastGameResult() == GUI_Score::LevelResult::FinishedAlive ? Outcome::Won : Outcome::Died;
	else if (HasReachedPlannedEnd())
		report_.outcome = Outcome::Left;
	else if (observer_->HasStalled())
		report_.outcome = Outcome::Stalled;
	return report_.outcome == Outcome::Running;
}

bool StageRun::FlyUntil(const std::function<bool()>& condition) {
	// A condition that already holds gives true without a step, even after the game has ended.
	while (!condition())
		if (!Step()) return false;
	return true;
}

bool StageRun::FlyFor(float seconds) {
	// Measured on the report's clock, which starts with the level and leaves out the countdown.
	const float end = report_.seconds + seconds;
	return FlyUntil([&] { return report_.seconds >= end; });
}

void StageRun::Leave() {
	if (GameManager::IsArtMode())
		GUI_ZenHUD::instance()->OnClickExitZen();
	else
		GameManager::ExitGameFromCalibration(); // at once, like END RUN, which is pressed while the game stands
}

StageReport StageRun::Finish() {
	while (Step()) {
	}
	// Has to happen before Leave, while the objects that block the ship are still there to be
	// described.
	if (report_.outcome == Outcome::Stalled) observer_->Diagnose();
	if (GameManager::IsGameRunningOrStarting()) Leave();

	const bool isArtMode = plan_.level == LevelSetups::ZenModeLevelName;
	const std::string_view page = isArtMode ? PanelManager::common_MainMenu : PanelManager::common_Score;
	// The waits still step through the observer, which goes on noting modes and pages for
	// AfterGame. Its checks of the level rest, as the outcome is no longer Running.
	WaitUntil([&] { return PanelManager::IsShowingPanel(page) && PanelManager::CanSwitchPanel(); }, page);
	WaitUntil(StageObserver::HasTunnelSettled, "the level's bits and the last enemy shots to pass");
	observer_->AfterGame();
	return report_;
}
