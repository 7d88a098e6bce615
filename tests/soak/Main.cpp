// soak [HOURS [SEED]]: plays for hours of game time in one process, undrawn, the autopilot and the random player taking
// turns. What the games earn buys upgrades, and the steering is set up differently now and then. Prints what is
// allocated after each hour. Fails on an error line, a broken rule of the game, a stall, or a leak, which shows only in
// a run of five hours or more.
#include "core/runtime/Tick.h"
#include "engine/render/Material.h"
#include "engine/render/Mesh.h"
#include "engine/render/Texture.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/level/ai/AISetup.h"
#include "game/level/enemies/EnemyWeaponSetup.h"
#include "game/level/objects/LevelObject.h"
#include "game/rims/RimSetup.h"
#include "game/rims/VisualSetup.h"
#include "game/tunnel/BitSetup.h"
#include "game/tunnel/Lerper.h"
#include "game/tunnel/TurnSetup.h"
#include "game/tunnel/WorldBit.h"
#include "game/weapons/PlayerWeaponSetups.h"
#include "persistence/ConfigPersistent.h"
#include "persistence/PlayerManager.h"
#include "support/GameRandomPlayer.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"
#include "ui/screens/PanelManager.h"
#include "ui/screens/ViewGroup.h"
#include "visuals/flares/FlareAnimation.h"
#include "visuals/flares/FlareGroup.h"
#include "visuals/flares/FlareMesh.h"
#include "visuals/lasers/VolumeLaser.h"

#include <gtest/gtest.h>

#include <cstdio>
#include <cstdlib>
#include <malloc.h>
#include <map>

using namespace LevelSetups;

namespace {

template<class... T> struct Pools {
	static int Size() { return InUse() + (T::Pool().IdleCount() + ...); }
	static int InUse() { return (T::Pool().InUseCount() + ...); }
};
using GamePools = Pools<LevelObject, Locator, Locator_Mover, AISetup, EnemyWeaponSetup, Lerper, BitSetup, TurnSetup,
						WorldBit, RimSetup, VisualSetup, VolumeLaser, FlareAnimation, FlareGroup, FlareMesh>;

int HeapKilobytes() {
	const struct mallinfo2 heap = mallinfo2();
	return int((heap.uordblks + heap.hblkhd) / 1024);
}

struct Gauge {
	const char* name;
	int (*read)();
};
constexpr Gauge GAUGES[] = {
	{"heap kB", HeapKilobytes},     {"objects", SceneObject::Living}, {"components", Component::Living},
	{"meshes", Mesh::Living},       {"materials", Material::Living},  {"textures", Texture::Living},
	{"pool size", GamePools::Size}, {"in use", GamePools::InUse},
};
using Readings = std::array<int, std::size(GAUGES)>;

// Pools and caches may take three hours to fill up. What grows in the second half of a longer run is a leak.
constexpr size_t HOURS_TO_SHOW_A_LEAK = 5;
constexpr double ALLOWED_GROWTH = 1.05;
constexpr int MENU_VARIATION = 12; // the menu's tunnel has a few rims more or less, and each takes two pooled objects

constexpr std::string_view WEAPONS[] = {"pulser", "laser", "particles", "rocket", "missile", "blast"}; // three a hand

class Soak {
public:
	explicit Soak(unsigned seed);

	bool PlayUntil(double hours); // false after a failure
	Readings PrintReadings(double hours);
	void PrintCoverage() const;

private:
	int Pick(int count) { return int(random_() % unsigned(count)); }
	StagePlan RandomPlan();
	void ChangeSteering();
	void AutopilotTurn();
	void RandomPlayerTurn();

	TestApp app_;
	GameWorld world_{app_};
	std::mt19937 random_;
	std::map<std::string, int> actsByPage_; // of the random player
};

Soak::Soak(unsigned seed) : random_(seed) {
	constexpr int FIRST_LEVEL = 5;
	for (const std::string_view weapon : WEAPONS) PlayerWeaponSetups::GetSetup(weapon).SetRawWeaponLevel(FIRST_LEVEL);
}

bool HasFailed() { return testing::UnitTest::GetInstance()->ad_hoc_test_result().Failed(); }

bool Soak::PlayUntil(double hours) {
	while (Tick::dElapsedGameTime() < hours * 3600 && !HasFailed()) {
		AutopilotTurn();
		RandomPlayerTurn();
	}
	return !HasFailed();
}

StagePlan Soak::RandomPlan() {
	StagePlan plan{.seed = Pick(1'000'000),
				   .pilot = {.shield = Pick(3) ? Autopilot::Shield::Ghost : Autopilot::Shield::Honest},
				   .frameRate = 30,
				   .leftWeapon = WEAPONS[Pick(3)],
				   .rightWeapon = WEAPONS[3 + Pick(3)],
				   .weaponLevel = 0};
	switch (Pick(8)) {
	case 0:
		plan.level = TutorialLevelName;
		plan.stage = Pick(4);
		break;
	case 1:
		plan.level = ThrillerLevelName;
		plan.pilot.takesSpeedUps = Pick(2);
		plan.lastStage = 35;
		break;
	case 2:
		plan.level = ZenModeLevelName;
		if (Pick(2)) {
			plan.artSpeedSlider = plan.artTurnSlider = 1;
			plan.artMeters = 100'000;
		} else {
			plan.artSpeedSlider = float(1 + Pick(5)) / 5;
			plan.artTurnSlider = float(Pick(6)) / 5;
		}
		break;
	default: plan.level = SalderrunLevelName; plan.stage = Pick(20);
	}
	return plan;
}

// Every other game has the default settings.
void Soak::ChangeSteering() {
	ConfigPersistentData& config = ConfigPersistent::Saved();
	config.ResetGyroSettings(); // the random player may have changed them, too
	if (Pick(2)) return;
	config.SetGyroMovementRange(float(Pick(11)) / 10);
	config.SetGyroFlipMovementX(Pick(2));
	config.SetGyroFlipMovementY(Pick(2));
	config.SetGyroFlipTargetingX(Pick(2));
	config.SetGyroFlipTargetingY(Pick(2));
}

std::string DescribeSteering() {
	const ConfigPersistentData& config = ConfigPersistent::Saved();
	std::string text = "movement range " + std::to_string(config.GyroMovementRange());
	if (config.GyroFlipMovementX()) text += ", movement x flipped";
	if (config.GyroFlipMovementY()) text += ", movement y flipped";
	if (config.GyroFlipTargetingX()) text += ", aim x flipped";
	if (config.GyroFlipTargetingY()) text += ", aim y flipped";
	return text;
}

std::string WithLevel(std::string_view weapon) {
	return std::string(weapon) + " " + std::to_string(PlayerWeaponSetups::GetSetup(weapon).RawWeaponLevel());
}

// Always the cheapest upgrade of all weapons.
void BuyUpgrades() {
	PlayerBase& player = *PlayerManager::Default();
	const auto price = [](std::string_view weapon) {
		return PlayerWeaponSetups::GetSetup(weapon).CalcUpgradeCostOrInitialBuyCost();
	};
	while (true) {
		const std::string_view weapon = *std::ranges::min_element(WEAPONS, {}, price);
		if (!player.CreditsCanUseAmount(price(weapon))) return;
		player.SetCredits(player.Credits() - price(weapon));
		PlayerWeapon& setup = PlayerWeaponSetups::GetSetup(weapon);
		setup.SetRawWeaponLevel(setup.RawWeaponLevel() + 1);
	}
}

void Soak::AutopilotTurn() {
	ChangeSteering();
	const StagePlan plan = RandomPlan();
	const StageReport report = StageRun(app_, plan).Finish();
	EXPECT_TRUE(report.outcome != StageReport::Outcome::Stalled && report.faults.empty())
		<< WithLevel(plan.leftWeapon) << ", " << WithLevel(plan.rightWeapon) << ", " << DescribeSteering() << ": "
		<< report.Details();
	BuyUpgrades();
	if (Pick(2)) world_.ReturnToMenu(); // or the random player takes over on the score page
}

void Soak::RandomPlayerTurn() {
	const int savings = PlayerManager::Default()->Credits();
	PlayerManager::Default()->SetCredits(Pick(2) * 2000);
	if (Pick(3) == 0) { // take over in mid-flight, or in front of a boss
		world_.ReturnToMenu();
		StageRun(app_, RandomPlan()).FlyFor(float(Pick(40)));
	}
	RandomPlayer player(app_, unsigned(random_()));
	for (int i = 0; i < 600; i++) {
		actsByPage_[std::string(PanelManager::CurrentGroup()->panelName())]++;
		player.Act();
	}
	player.ReleaseAll();
	world_.ReturnToMenu();
	PlayerManager::Default()->SetCredits(savings);
}

// Always read at the main menu, after the last level's tunnel has passed.
Readings Soak::PrintReadings(double hours) {
	world_.FlyFor(20);
	Readings readings;
	std::printf("%5g %6d", hours, GameManager::gamesStartedOnThisSession());
	for (size_t i = 0; i < readings.size(); i++) {
		readings[i] = GAUGES[i].read();
		std::printf(" %10d", readings[i]);
	}
	std::printf("\n");
	std::fflush(stdout);
	return readings;
}

void Soak::PrintCoverage() const {
	std::printf("random inputs by page:");
	for (const auto& [page, count] : actsByPage_) std::printf(" %s %d", page.c_str(), count);
	std::printf("\nweapon levels bought:");
	for (const std::string_view weapon : WEAPONS) std::printf(" %s", WithLevel(weapon).c_str());
	std::printf("\n");
}

void PrintHeader() {
	std::printf("%5s %6s", "hour", "games");
	for (const Gauge& gauge : GAUGES) std::printf(" %10s", gauge.name);
	std::printf("\n");
}

bool IsLeaking(const Readings& middle, const Readings& last) {
	bool isLeaking = false;
	for (size_t i = 0; i < last.size(); i++) {
		if (last[i] <= middle[i] * ALLOWED_GROWTH + MENU_VARIATION) continue;
		std::printf("%s grew from %d to %d in the second half\n", GAUGES[i].name, middle[i], last[i]);
		isLeaking = true;
	}
	return isLeaking;
}

bool Run(double hours, unsigned seed) {
	Soak soak(seed);
	PrintHeader();
	std::vector<Readings> readings; // after each hour
	while (double(readings.size()) < hours) {
		const double end = std::min(double(readings.size() + 1), hours);
		if (!soak.PlayUntil(end)) return false;
		readings.push_back(soak.PrintReadings(end));
	}
	soak.PrintCoverage();
	const bool isLeaking =
		readings.size() >= HOURS_TO_SHOW_A_LEAK && IsLeaking(readings[(readings.size() - 1) / 2], readings.back());
	return !isLeaking && !HasFailed();
}

} // namespace

int main(int count, char** arguments) {
	const double hours = count > 1 ? std::strtod(arguments[1], nullptr) : 10;
	const unsigned seed = count > 2 ? unsigned(std::strtoul(arguments[2], nullptr, 10)) : 1;
	const bool hasPassed = hours > 0 && Run(hours, seed);
	std::printf("soak: %s\n", hasPassed ? "passed" : "FAILED");
	return hasPassed ? EXIT_SUCCESS : EXIT_FAILURE;
}
