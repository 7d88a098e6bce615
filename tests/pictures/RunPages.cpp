// The pages around a run, over the real tunnel: once with everyday values and once with the largest.
#include "engine/input/HandMotion.h"
#include "engine/input/InputFeed.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/player/Player.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "persistence/PlayerManager.h"
#include "pictures/Pictures.h"
#include "support/GamePages.h"
#include "support/GameStageRun.h"
#include "ui/hud/GUI_GameHUD.h"
#include "ui/pages/GUI_Score.h"
#include "ui/screens/PanelManager.h"

using namespace LevelSetups;
using EncounterType = GameManager::EncounterType;

static constexpr int NINE_DIGITS = 888'888'888;

static void StartArmed(GameWorld& world, std::string_view level, int stage, std::string_view left,
					   std::string_view right, int weaponLevel) {
	StartCountdown(world, level, stage);
	for (const std::string_view weapon : {left, right}) {
		PlayerWeaponSetups::GetSetup(weapon).SetRawWeaponLevel(weaponLevel);
		GameManager::Progress().SetWeaponTutorialSeen(weapon, true);
	}
	Player::SetupWeapons(left, right);
	world.WaitForPanel("gamehud");
}

// A Salder stage for the autopilot, as a player who no longer needs the weapon hints.
static StagePlan Fight(int stage) {
	for (const char* weapon : {"pulser", "rocket"}) GameManager::Progress().SetWeaponTutorialSeen(weapon, true);
	return {.level = SalderrunLevelName, .stage = stage, .leftWeapon = "pulser", .rightWeapon = "rocket"};
}

static void FlyToAKill(StageRun& run) {
	run.FlyUntil([] { return GameManager::SummedScores().sumEnemyScore > 150; });
	run.FlyFor(0.15f);
}

static void Count(EncounterType type, std::string_view name, int times) {
	for (int i = 0; i < times; i++) GameManager::Add2ScoreStats(type, name);
}

static void EndRun(GameWorld& world, GUI_Score::LevelResult result) {
	GUI_Score::SetCurrentLevelResult(result);
	GameManager::DelayedDie();
	world.WaitForPanel("score").FlyFor(1.2f);
}

static const PictureSheet countdown("page-countdown", [](SheetApp& app) {
	GameWorld world(app);
	StartCountdown(world, SalderrunLevelName, 2);
	world.FlyFor(1);
	app.Save();

	world.Tap("Countdown/Cancel").WaitForPanel("score");
	VideoService::Set(std::make_unique<ScriptedVideos>());
	GameManager::Progress().SetTutorialTipIndex(4); // the longest
	StartCountdown(world, SalderrunLevelName, 99);
	PlayerWeaponSetups::GetSetup("pulser").SetRawWeaponLevel(1);
	Player::SetupWeapons("pulser", "null");
	world.FlyFor(1.5f);
	InputFeed::Hands().TurnBy({30, 10, 0});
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
	GUI_GameHUD& page = *GUI_GameHUD::instance();
	{
		StageRun run(app, Fight(6));
		FlyToAKill(run);
		app.Save();
		run.Finish();
	}
	{
		StageRun run(app, Fight(9));
		run.FlyUntil(IsHeldByBoss);
		run.FlyFor(0.7f);
		app.Save("boss");
		run.Finish();
	}

	StartCountdown(world, TutorialLevelName, 2);
	world.WaitForPanel("gamehud").FlyFor(3);
	app.Save("tutorial");

	EndRun(world, GUI_Score::LevelResult::Exit);
	GameManager::Progress().SetMaxShield(Player_Pellucor::SHIELD_ENERGY_MAX);
	StartArmed(world, ThrillerLevelName, 0, "missile", "particles", 17);
	for (const char* weapon : {"missile", "particles"}) GameManager::Progress().SetWeaponTutorialSeen(weapon, false);
	page.tutorialStuffUpdate();
	GameManager::SumLevelScore_PerMeterReached(NINE_DIGITS);
	world.FlyFor(3);
	for (int line = 0; line < 10; line++) GUI_GameHUD::AddLog("Collision Kill", 88'888);
	ShowInfoPrint(ThrillerLevelName, 99, nullptr);
	world.FlyFor(0.1f);
	app.Save("largest");
});

static const PictureSheet paused("page-pause", [](SheetApp& app) {
	GameWorld world(app);
	StageRun run(app, Fight(6));
	FlyToAKill(run);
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
	scores.sumLevelScore = 1'482;
	scores.sumEnemyScore = 3'650;
	scores.sumBonusScore = 300;
	scores.sumCreditsCollected = 200;
	Count(EncounterType::CollectedItem, "credit", 2);
	for (const char* enemy : {"turret", "sentry", "stand"}) {
		Count(EncounterType::EncounteredEnemy, enemy, 7);
		Count(EncounterType::KilledObject, enemy, 5);
	}
	EndRun(world, GUI_Score::LevelResult::FinishedAlive);
	app.Save("item");
	world.FlyFor(4);
	app.Save();

	StartCountdown(world, ThrillerLevelName, 0);
	world.Tap("Countdown/Cancel").WaitForPanel("score").FlyFor(1);
	app.Save("exit");

	VideoService::Set(std::make_unique<ScriptedVideos>());
	StartArmed(world, SalderrunLevelName, 99, "pulser", "rocket", 17);
	scores.sumLevelScore = scores.sumEnemyScore = scores.sumBonusScore = NINE_DIGITS / 3;
	scores.sumCreditsCollected = NINE_DIGITS / 4;
	scores.isPreLevelRewardMultiplierActive = true;
	Count(EncounterType::EncounteredEnemy, "turret", 8'888);
	Count(EncounterType::KilledObject, "turret", 8'888);
	EndRun(world, GUI_Score::LevelResult::Died);
	app.Save("largest");
});

static const PictureSheet art("page-art", [](SheetApp& app) {
	GameWorld world(app);
	GameManager::StartZenmode();
	world.WaitForPanel("zenhud").FlyFor(14).Tap("Toggle").FlyFor(0.5f);
	app.Save();
});
