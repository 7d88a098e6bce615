// Moments of real play, flown by the autopilot with fixed seeds.
#include "engine/render/Graphics.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelSetups.h"
#include "game/player/Player.h"
#include "game/weapons/Projectiles.h"
#include "persistence/Player_Pellucor.h"
#include "pictures/ContactSheet.h"
#include "pictures/Pictures.h"
#include "support/GameStageRun.h"
#include "support/GameWorld.h"

#include <algorithm>
#include <cstdio>

using namespace LevelSetups;
using Shoots = Autopilot::Shoots;

namespace {

// Plans a run whose pilot never shoots and collects items only in the tutorial. A caller that
// wants shots switches them on later, through the settings of the run's pilot.
StagePlan Plan(std::string_view level, int stage, int seed = 1) {
	for (const std::string_view weapon : {"laser", "rocket", "missile"}) // hides the hints for new players
		GameManager::Progress().SetWeaponTutorialSeen(weapon, true);
	const bool collects = level == TutorialLevelName;
	return {.level = level, .stage = stage, .seed = seed, .pilot = {.shoots = Shoots::Never, .collects = collects}};
}

// True once a root whose name starts with `kind` is up to a meter closer than `meters`.
auto IsAhead(std::string_view kind, float meters) {
	// Captures by copy, because the lambda is used after this call has returned. The characters
	// behind `kind` are not copied and must live as long; string literals do.
	return [=] {
		return std::ranges::any_of(LevelObjectBase::activeMoverItems(), [&](const LevelObjectBase* object) {
			// The distance is asked for only once the object has a position.
			if (!object->IsPositionInitialized() || !object->GetOrigObjectRefName().starts_with(kind)) return false;
			// With 15 meters, an object at 14.5 counts, but one at 15 or at 14 does not. Roots
			// that are already closer are thus passed over in favor of a later one.
			return MetersAhead(*object) < meters && MetersAhead(*object) > meters - 1;
		});
	};
}

int KillCount() {
	int kills = 0;
	for (const auto& [name, count] : GameManager::GetKilledEnemiesInLevel()) kills += count;
	return kills;
}

bool FlyUntilKill(StageRun& run) {
	// The count is taken once, when the lambda is made, so earlier kills do not end the flight:
	// after 3 kills it goes on until there are 4.
	return run.FlyUntil([before = KillCount()] { return KillCount() > before; });
}

// Flies to a moment with a fresh kill, several obstacles ahead and none of them filling the screen.
void FlyToAFight(StageRun& run) {
	// Each round needs a new kill and then flies a tenth of a second more. If either flight
	// returns false, the loop ends without having found such a moment.
	while (FlyUntilKill(run) && run.FlyFor(0.1f)) {
		int near = 0, inView = 0;
		for (const LevelObjectBase* object : LevelObjectBase::activeMoverItems()) {
			if (!IsObstacle(*object)) continue;
			// The comparisons add 0 or 1. A wall at 6 meters raises both counts and rules the
			// moment out, while an obstacle at 30 meters raises only the second.
			near += MetersAhead(*object) < 8 && object->GetOrigObjectRefName().starts_with("wall");
			inView += MetersAhead(*object) < 40;
		}
		if (near == 0 && inView >= 4) return;
	}
}

// Six frames, `seconds` apart.
void SaveFilmStrip(SheetApp& app, StageRun& run, float seconds, std::string_view part) {
	ContactSheet sheet(3, 2, 3);
	for (int frame = 0; frame < 6; frame++) {
		// The picture is read before the flight, so the first frame shows the very moment at which
		// the caller stopped. The run also flies on after the sixth frame: at 0.25 seconds it ends
		// up 1.5 seconds further. An early end is only reported, and the sheet still gets its six
		// frames.
		sheet.Add(Graphics::Running()->Read());
		if (!run.FlyFor(seconds))
			std::fprintf(stderr, "the game ended too early: %s\n", run.Report().Summary().c_str());
	}
	app.Save(sheet.Picture(), part);
}

void DrawTutorial(SheetApp& app) {
	const GameWorld world(app);
	StageRun walls(app, Plan(TutorialLevelName, 0));
	walls.FlyUntil(IsAhead("wall", 3));
	// The first wall is within 3 meters by now, outside the range of 14 to 15, so this waits for a
	// later one.
	walls.FlyUntil(IsAhead("wall", 15));
	app.Save();
	walls.Finish();

	StageRun items(app, Plan(TutorialLevelName, 1));
	items.FlyUntil(IsAhead("shield", 8));
	app.Save("item");
	items.FlyUntil(IsAhead("shield", 3));
	SaveFilmStrip(app, items, 0.06f, "pick-up");
	items.Finish();

	StageRun targets(app, Plan(TutorialLevelName, 2));
	targets.FlyUntil(IsAhead("practice", 18));
	app.Save("targets");
	// Shots are allowed only after the picture of the targets, which therefore shows them before
	// the pilot has fired.
	targets.Pilot().settings.shoots = Shoots::Always;
	FlyUntilKill(targets);
	SaveFilmStrip(app, targets, 0.05f, "kill");
	// Steps the run until it reports its end. The frames below then have to be advanced by the app
	// itself, eight at a time.
	while (targets.Step()) {
	}
	ContactSheet ending(3, 2, 3);
	for (int frame = 0; frame < 6; frame++) {
		ending.Add(Graphics::Running()->Read());
		app.Step(8);
	}
	app.Save(ending.Picture(), "end");
}

void DrawVurivaru(SheetApp& app) {
	const GameWorld world(app);
	StageRun run(app, Plan(ThrillerLevelName, 0));
	run.FlyUntil(IsAhead("speedup", 14));
	app.Save("choice");
	run.FlyFor(50);
	run.FlyUntil(IsAhead("wall", 20));
	app.Save();
	run.FlyFor(30);
	run.FlyUntil(IsAhead("laserport", 25));
	app.Save("lasers");
}

void DrawSalder(SheetApp& app) {
	const GameWorld world(app);
	StageRun run(app, Plan(SalderrunLevelName, 12, 3));
	run.FlyUntil(IsAhead("pyramid", 22));
	app.Save("pyramids");
	// Lets the projectiles of the first encounter disappear before the next pyramid is awaited
	// from further away.
	run.FlyUntil([] { return Projectiles::activeProjectiles().empty(); });
	run.FlyUntil(IsAhead("pyramid", 48));
	SaveFilmStrip(app, run, 0.25f, "charge");
	run.FlyUntil(IsAhead("laserport", 25));
	SaveFilmStrip(app, run, 0.12f, "ports");
	run.Pilot().settings.shoots = Shoots::Always;
	FlyToAFight(run);
	app.Save();
}

// The boss from the stop point, a stretch of its movement, and its end.
void DrawBoss(SheetApp& app, int stage, float secondsPerFrame) {
	const GameWorld world(app);
	StagePlan plan = Plan(SalderrunLevelName, stage);
	plan.rightWeapon = "missile"; // a rocket would break a plate, which frees the ship while the boss still stands
	StageRun run(app, plan);
	run.FlyUntil(Player::IsHeldByBoss);
	run.FlyFor(0.3f);
	app.Save();
	SaveFilmStrip(app, run, secondsPerFrame, "moving");
	run.Pilot().settings.shoots = Shoots::Always;
	// The release of the ship serves as the sign that the boss is beaten, so the last strip begins
	// right there.
	run.FlyUntil([] { return !Player::IsHeldByBoss(); });
	SaveFilmStrip(app, run, 0.1f, "beaten");
}

const PictureSheet tutorial("tutorial", DrawTutorial);
const PictureSheet vurivaru("vurivaru", DrawVurivaru);
const PictureSheet salder("salder", DrawSalder);
// From its first to its last frame the strip of the movement spans five intervals: 1.5 seconds
// here, 4 for the doors and 7.5 for the hexagons.
const PictureSheet block("boss-block", [](SheetApp& app) { DrawBoss(app, 1, 0.3f); });
const PictureSheet doors("boss-doors", [](SheetApp& app) { DrawBoss(app, 8, 0.8f); });
const PictureSheet hexagons("boss-hexagons", [](SheetApp& app) { DrawBoss(app, 14, 1.5f); });

} // namespace
