// The pages around a run, over the real tunnel: once with everyday values and once with the largest.
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "engine/render/Graphics.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/player/Player.h"
#include "persistence/PlayerManager.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GamePageStates.h"
#include "support/GamePages.h"
#include "support/GameStageRun.h"
#include "ui/pages/GUI_Score.h"
#include "ui/pages/UI_3DObject.h"
#include "ui/screens/PanelManager.h"

using namespace LevelSetups;
using EncounterType = GameManager::EncounterType;

// A Salder stage for the autopilot, as a player who no longer needs the weapon hints.
static StagePlan Fight(int stage) {
	// Callers use the result to construct a StageRun, so the hints are off before the stage
	// begins. The names have to match the weapons of the plan below.
	for (const char* weapon : {"pulser", "rocket"}) GameManager::Progress().SetWeaponTutorialSeen(weapon, true);
	return {.level = SalderrunLevelName, .stage = stage, .leftWeapon = "pulser", .rightWeapon = "rocket"};
}

// Recognizes a kill by the summed enemy score passing 150, then flies on for 0.15 s so that the
// picture catches what follows it.
static void FlyToAKill(StageRun& run) {
	run.FlyUntil([] { return GameManager::SummedScores().sumEnemyScore > 150; });
	run.FlyFor(0.15f);
}

static const PictureSheet countdown("page-countdown", [](SheetApp& app) {
	GameWorld world(app);
	StartCountdown(world, SalderrunLevelName, 2);
	world.FlyFor(1);
	app.Save();

	world.Tap("Countdown/Cancel").WaitForPanel("score");
	// Has to be set before the page that may offer the videos is shown.
	VideoService::Set(std::make_unique<ScriptedVideos>());
	ShowLargestCountdown(world);
	InputFeed::Hands().TurnBy({30, 10, 0});
	// The notice answers the turn of the hands, so the sheet steps until it is shown instead of
	// relying on a fixed time.
	app.StepUntil([&] { return IsShown(world.Element("Countdown/Moving")); });
	world.FlyFor(0.1f);
	app.Save("largest");
});

static const PictureSheet calibration("page-calibration", [](SheetApp& app) {
	GameWorld world(app);
	PanelManager::ShowView_Stacked(PanelManager::common_Calibrate);
	world.FlyFor(4.1f);
	app.Save();
});

static const PictureSheet hud("page-hud", [](SheetApp& app) {
	GameWorld world(app);
	GameManager::Progress().SetMaxShield(4);
	{
		// The braces end this run before the next StageRun is created, as both drive the same app.
		StageRun run(app, Fight(6));
		FlyToAKill(run);
		app.Save();
		run.Finish();
	}
	{
		StageRun run(app, Fight(9));
		run.FlyUntil(Player::IsHeldByBoss);
		run.FlyFor(0.7f);
		app.Save("boss");
		run.Finish();
	}

	// Started through the countdown and not as a StageRun, so the sheet has to wait for the HUD
	// panel itself.
	StartCountdown(world, TutorialLevelName, 2);
	world.WaitForPanel("gamehud").FlyFor(3);
	app.Save("tutorial");

	EndRun(world, GUI_Score::LevelResult::Exit);
	ShowLargestHUD(world);
	app.Save("largest");
});

static const PictureSheet paused("page-pause", [](SheetApp& app) {
	GameWorld world(app);
	StageRun run(app, Fight(6));
	FlyToAKill(run);
	// From the tap on, the flight goes through the world and no longer through the run.
	world.Tap("PauseButton").FlyFor(1);
	app.Save();
});

static const PictureSheet score("page-score", [](SheetApp& app) {
	GameWorld world(app);
	ScoreBreakDown& scores = GameManager::SummedScores();
	PlayerManager::Default()->SetCredits(1'240);
	LevelData record;
	record.SetHiScore(4'310);
	GameManager::Progress().PersistentLevelData(SalderrunLevelName, record);
	StartArmed(world, SalderrunLevelName, 2, "pulser", "rocket", 3);
	// Written while the run is under way, after its start and before EndRun, so that the score
	// page finds these totals. Level and bonus score alone make 1'782, below the record of 4'310.
	scores.sumLevelScore = 1'482;
	scores.sumBonusScore = 300;
	scores.sumCreditsCollected = 200;
	CountInStatistics(EncounterType::CollectedItem, "credit", 2);
	for (const char* enemy : {"turret", "sentry", "stand"}) {
		BookKills(enemy, 5);
		CountInStatistics(EncounterType::EncounteredEnemy, enemy, 2);
	}
	EndRun(world, GUI_Score::LevelResult::FinishedAlive);
	app.Save("item");
	world.FlyFor(4);
	app.Save();

	StartCountdown(world, ThrillerLevelName, 0);
	// Canceling the countdown also leads to the score page, so this part needs no flight through
	// the level.
	world.Tap("Countdown/Cancel").WaitForPanel("score").FlyFor(1);
	app.Save("exit");

	StartArmed(world, ThrillerLevelName, 0, "pulser", "rocket", 3);
	world.FlyFor(3);
	EndRun(world, GUI_Score::LevelResult::Died);
	app.Save("died");

	VideoService::Set(std::make_unique<ScriptedVideos>());
	ShowLargestScore(world);
	app.Save("largest");
});

// The score page's model, between its title and the line below.
static Pixels ModelArea() {
	// In pixels of the whole screen, which has to be at least 1570 wide and 880 high to contain
	// the square.
	constexpr int LEFT = 1150, BOTTOM = 460, SIDE = 420;
	const Pixels screen = Graphics::Running()->Read();
	// Starts without colors; the loop appends one row of 420 after the other.
	Pixels area{SIDE, SIDE};
	for (int y = BOTTOM; y < BOTTOM + SIDE; y++)
		std::copy_n(&screen.colors.at(y * screen.width + LEFT), SIDE, std::back_inserter(area.colors));
	return area;
}

// One row for each entry of the score page's list, through a full turn.
static const PictureSheet scoreModels("page-score-models", [](SheetApp& app) {
	constexpr int ANGLES = 8;
	GameWorld world(app);
	ShowLongestScoreList(world);
	const int entries = int(world.Element("KilledPage/Dots").Children().size());
	ContactSheet sheet(ANGLES, entries, 3);
	for (int entry = 0; entry < entries; entry++) {
		world.Tap("KilledPage").FlyFor(0.4f);
		for (int angle = 0; angle < ANGLES; angle++) {
			// The model is ticked by itself, 25 times 1/60 s or 0.42 s between pictures. Eight
			// angles make 200 ticks or 3.3 s, so showing exactly one full turn depends on the
			// model's speed.
			for (int tick = 0; tick < 25; tick++)
				world.Element("KilledPage/Model").Find<UI_3DObject>()->OnTick(1 / 60.0f);
			app.Step();
			sheet.Add(ModelArea());
		}
	}
	app.Save(sheet.Picture());
});

static const PictureSheet art("page-art", [](SheetApp& app) {
	GameWorld world(app);
	GameManager::StartZenmode();
	world.WaitForPanel("zenhud").FlyFor(14).Tap("Toggle").FlyFor(0.5f);
	app.Save();
});
